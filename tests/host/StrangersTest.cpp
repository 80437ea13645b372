#include <gmock/gmock.h>

#include <fstream>
#include <thread>

#include "engine/cloud/SignedToken.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"
#include "tools/host/HttpServer.h"
#include "tools/host/PostgresDocuments.h"

// What strangers do to the server itself, and how its operator is told of his mistakes.
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

constexpr const char* kCrowd = "127.0.0.2";
constexpr const char* kOther = "127.0.0.3";

TEST(Strangers, WhoKeepsTheDoormenBusyKeepsNobodyElseWaiting) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  phone.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string form = Concat(R"({"device": "phone", "secret": ")", phone.secret,
                                  R"(", "name": "Hazel", "password": "a good password", "provider": "Google"})");
  const std::string request = Strings::Replace(Post("sign-in", form), "/documents/", "/accounts/");
  std::deque<RawClient> crowd;
  for (int i = 0; i < 45; ++i) crowd.emplace_back(server.Address(), request, kCrowd);
  EXPECT_THAT(RawClient(server.Address(), request, kOther).Answer(), StartsWith("200 "));
  int refused = 0;
  for (const RawClient& client : crowd) refused += client.Answer().starts_with("503 ");
  EXPECT_GT(refused, 30);
}

TEST(Strangers, WhoAsksAndDoesNotReadFillsNoMemory) {
  constexpr size_t kAnswerSize = 4 << 20;
  const auto file = std::make_shared<const std::string>(kAnswerSize, 'f');
  const HttpServer server({}, [&](const HttpRequest& request, const HttpServer::Reply& reply) {
    request.path == "file" ? reply({.shared = file}) : reply({200, std::string(kAnswerSize, 'd')});
  });
  const auto get = [](std::string_view path) {
    return Concat("GET /", path, " HTTP/1.1\r\nConnection: close\r\n\r\n");
  };
  const auto answerTo = [&](const std::string& request, const char* from) {
    return RawClient(server.Address(), request, from).Answer();
  };
  std::deque<RawClient> lazy;
  for (int i = 0; i < 20; ++i) lazy.emplace_back(server.Address(), get("documents"), kCrowd);
  EXPECT_THAT(answerTo(get("documents"), kCrowd), StartsWith("429 First read"));
  EXPECT_EQ(answerTo(get("documents"), kOther).size(), kAnswerSize + 4);
  // Those who load the same file share its bytes.
  for (int i = 0; i < 20; ++i) lazy.emplace_back(server.Address(), get("file"), kCrowd);
  EXPECT_EQ(answerTo(get("file"), kCrowd).size(), kAnswerSize + 4);

  lazy.clear();
  const std::string large = "POST / HTTP/1.1\r\nContent-Length: 4000000\r\n\r\n";
  for (int i = 0; i < 20; ++i) lazy.emplace_back(server.Address(), large, kCrowd);
  EXPECT_THAT(answerTo(large, kCrowd), StartsWith("429 Too much"));
  EXPECT_EQ(answerTo(get("documents"), kOther).size(), kAnswerSize + 4);
}

TEST(Strangers, BehindAProxyEachHasHisOwnLimits) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db",
                           {"--address-requests", "5", "--proxy", "127.0.0.1,127.0.0.9"});
  const auto ask = [&](const std::string& headers, const char* from = "127.0.0.1") {
    const std::string request = Concat("GET /none HTTP/1.1\r\nConnection: close\r\n", headers, "\r\n");
    return RawClient(server.Address(), request, from).Answer().substr(0, 3);
  };
  const auto isStopped = [&](const std::string& headers, const char* from = "127.0.0.1") {
    for (int i = 0; i < 200; ++i) {
      if (ask(headers, from) == "429") return true;
    }
    return false;
  };
  EXPECT_TRUE(isStopped("X-Forwarded-For: 192.0.2.1\r\n"));
  EXPECT_EQ(ask("X-Forwarded-For: 192.0.2.2\r\n"), "404");
  // What a client has written himself stands before what the proxy adds; of several proxies the outermost counts.
  EXPECT_EQ(ask("X-Forwarded-For: 192.0.2.3, 192.0.2.1\r\n"), "429");
  EXPECT_EQ(ask("X-Forwarded-For: 192.0.2.3\r\nX-Forwarded-For: 192.0.2.1, 127.0.0.9\r\n"), "429");
  EXPECT_EQ(ask("X-Forwarded-For: 192.0.2.1, 192.0.2.3\r\n"), "404");
  // Nobody else is believed.
  EXPECT_TRUE(isStopped("", kCrowd));
  EXPECT_EQ(ask("X-Forwarded-For: 192.0.2.4\r\n", kCrowd), "429");
}

TEST(Strangers, WhoIsNewDoesOthersOnlySoMuch) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", {"--new-deeds", "1"});
  Handset phone{"phone"};
  phone.Enter(server);
  const std::string headers = Concat("Authorization: Bearer ", phone.Renew(server), "\r\n");
  const auto ask = [&](std::string_view path, std::string_view body) {
    return RawClient(server.Address(), Post(path, body, headers)).Answer();
  };
  int deeds = 0;
  while (deeds < 100 && !ask("deed", R"({"name": "visit", "arguments": {}})").starts_with("429 ")) ++deeds;
  EXPECT_THAT(deeds, testing::AllOf(testing::Ge(10), testing::Le(12)));
  EXPECT_THAT(ask("changes", R"({"places": []})"), StartsWith("200 "));
}

TEST(Strangers, ADeviceMakesOnlyAFewPlayersADay) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", {"--new-players", "2"});
  HostedDocuments phone(server.LineOf("phone"));
  std::vector<std::string> ids = {""};
  const auto enterAnew = [&] {
    NewPlayer player = TrialServer::EntryOf("phone");
    player.leaves = ids.back();
    return phone.Enter(player);
  };
  for (std::string id = enterAnew(); !id.empty() && ids.size() < 10; id = enterAnew()) ids.push_back(id);
  EXPECT_THAT(ids.size(), testing::AllOf(testing::Ge(3u), testing::Le(4u)));
  // Who only asks again, and others.
  EXPECT_EQ(phone.Enter(TrialServer::EntryOf("phone")), ids.back());
  EXPECT_NE(HostedDocuments(server.LineOf("tablet")).Enter(TrialServer::EntryOf("tablet")), "");
}

TEST(Strangers, AWrongCursorIsNoQuestionForTheDatabase) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.Prepare({});
  const std::string present = store.ReadNews({"chat"}, "", "").cursor;
  EXPECT_FALSE(store.ReadNews({"chat"}, "", present).isWhole);
  const std::string start = present.substr(0, present.rfind(' ') + 1);
  const std::string rubbish(4 << 20, '1');
  for (const std::string& snapshot :
       {std::string("x"), std::string("9:8:"), std::string("0:5:"), std::string("5:9:4"), std::string("5:9:7,6"),
        std::string("5:9:9"), std::string("5:9:6,"), std::string("5:9"), std::string(" 5:9:"),
        std::string("5:99999999999999999999:"), rubbish, Concat("5:9:", rubbish)}) {
    const std::string cursor = start + snapshot;
    EXPECT_TRUE(store.ReadNews({"chat"}, "", cursor).isWhole) << snapshot.substr(0, 40);
    EXPECT_TRUE(store.ChangedSince(cursor, nullptr).isAll) << snapshot.substr(0, 40);
  }
  EXPECT_FALSE(store.ReadNews({"chat"}, "", start + "5:9:6,6,8").isWhole);
}

// There the transactions are counted anew.
TEST(Strangers, AfterADumpIsRestoredElsewhereNothingStaysInvisible) {
  const TrialPostgres old;
  const TrialPostgres fresh;
  std::string cursor;
  {
    PostgresDocuments store(old.Address(), {});
    store.Prepare({});
    for (int i = 0; i < 50; ++i) store.Commit({.writes = {{WriteKind::Merge, "chat/ann", {{"n", i}}}}});
    cursor = store.ReadNews({"chat"}, "", "").cursor;
  }
  const TempFolder folder;
  const std::string dump = folder.Path() / "dump.sql";
  SideProgram({TrialPostgres::Program("pg_dump"), old.Address(), "-f", dump}).ReadAll();
  SideProgram({TrialPostgres::Program("psql"), fresh.Address(), "-q", "-f", dump}).ReadAll();
  PostgresDocuments store(fresh.Address(), {});
  EXPECT_TRUE(store.ReadNews({"chat"}, "", cursor).isWhole);
  EXPECT_EQ(store.Commit({.writes = {{WriteKind::Merge, "chat/bob", {{"n", 1}}}}}), CloudResult::Done);
  EXPECT_EQ(store.ReadNews({"chat"}, "", cursor).fitting.size(), 2u);
}

TEST(Strangers, TheOperatorIsToldWhatHeMistyped) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const TrialServer server(database);
  const std::string port = server.Address().substr(17, server.Address().size() - 18);
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"--port", port}, "Nothing can listen at 127.0.0.1, port "},
      {{"--certificate", "/nowhere.pem"}, "The certificate cannot be used: "},
      {{"--proxy", "our proxy"}, "A proxy is named by its address"}};
  for (const auto& [words, answer] : cases) {
    const std::string said = TrialServer(database, words).Address();
    EXPECT_THAT(said, testing::AllOf(StartsWith(answer), Not(HasSubstr("/usr/")))) << words.front();
  }
  const std::filesystem::path mistyped = folder.Path() / "documnets/documents.db";
  EXPECT_THAT(TrialServer(mistyped).Address(), StartsWith("There is no folder "));
  EXPECT_FALSE(exists(mistyped.parent_path()));
}

}  // namespace
