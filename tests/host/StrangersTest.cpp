#include <gmock/gmock.h>
#include <openssl/ssl.h>

#include <atomic>
#include <deque>
#include <fstream>
#include <thread>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Sqlite.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"
#include "tools/host/ClientAddress.h"
#include "tools/host/Guests.h"
#include "tools/host/HttpServer.h"
#include "tools/host/PostgresDocuments.h"

// What strangers do to the server itself, and how its operator is told of his mistakes.
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

constexpr const char* kCrowd = "127.0.0.2";
constexpr const char* kOther = "127.0.0.3";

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
  // What was only announced counts as nothing.
  const std::string half = "POST / HTTP/1.1\r\nContent-Length: 4000000\r\n\r\n";
  for (int i = 0; i < 100; ++i) lazy.emplace_back(server.Address(), half, kCrowd);
  EXPECT_EQ(answerTo(get("documents"), kCrowd).size(), kAnswerSize + 4);
  const auto burden = [&] { lazy.emplace_back(server.Address(), half + std::string(3'900'000, 'x'), kCrowd); };
  for (int i = 0; i < 8; ++i) burden();
  const std::string whole =
      Strings::Replace(half, "Content", "Connection: close\r\nContent") + std::string(4'000'000, 'x');
  // On a busy machine it takes a while until all of it has arrived, and one of them may have been refused.
  std::string answer;
  for (int tries = 0; tries < 400 && !answer.starts_with("429 "); ++tries) {
    burden();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    answer = answerTo(whole, kCrowd);
  }
  EXPECT_THAT(answer, StartsWith("429 "));
  EXPECT_EQ(answerTo(get("documents"), kOther).size(), kAnswerSize + 4);
}

TEST(Strangers, WhoAsksOnManyConnectionsWaitsForHimself) {
  std::atomic<int> heard = 0;
  std::atomic<int> heardBefore = 0;
  const HttpServer server({}, [&](const HttpRequest& request, const HttpServer::Reply& reply) {
    request.path == "crowd" ? ++heard : heardBefore = heard.load();
    reply({200, ""});
  });
  const std::string many = Strings::Replace(std::string(150, '.'), ".", "GET /crowd HTTP/1.1\r\n\r\n");
  std::deque<RawClient> crowd;
  for (int i = 0; i < 300; ++i) crowd.emplace_back(server.Address(), many, kCrowd);
  // On a busy machine the one who asks is not always quick.
  int fewest = INT_MAX;
  for (int tries = 0; tries < 50 && fewest > 50; ++tries) {
    const RawClient neighbour(server.Address(), "", kOther);
    const int before = heard;
    constexpr std::string_view kAsk = "GET /other HTTP/1.1\r\nConnection: close\r\n\r\n";
    send(neighbour.Descriptor(), kAsk.data(), kAsk.size(), MSG_NOSIGNAL);
    EXPECT_EQ(neighbour.Answer(), "200 ");
    fewest = std::min(fewest, heardBefore - before);
  }
  EXPECT_LE(fewest, 50);
  EXPECT_LT(heard, 300 * 150);
}

// One end of TLS on that socket, or on none.
class Greeting {
 public:
  explicit Greeting(int socket = -1)
      : tls(SSL_CTX_new(TLS_client_method()), SSL_CTX_free), ssl(SSL_new(tls.get()), SSL_free) {
    socket < 0 ? SSL_set_bio(ssl.get(), BIO_new(BIO_s_mem()), BIO_new(BIO_s_mem()))
               : void(SSL_set_fd(ssl.get(), socket));
    isDone = SSL_connect(ssl.get()) == 1;
  }
  std::string FirstWord() const {
    char* bytes = nullptr;
    const long size = BIO_get_mem_data(SSL_get_wbio(ssl.get()), &bytes);
    return {bytes, size_t(size)};
  }

  // Once he has been greeted.
  void ChangeKeys() {
    isDone = SSL_key_update(ssl.get(), SSL_KEY_UPDATE_NOT_REQUESTED) == 1 && SSL_do_handshake(ssl.get()) == 1;
  }

  bool isDone = false;

 private:
  std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> tls;
  std::unique_ptr<SSL, void (*)(SSL*)> ssl;
};

TEST(Strangers, BrokenGreetingsKeepNoNeighbourOut) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db",
                           {"--certificate", MakeTrialCertificate(folder), "--address-connections", "300"});
  const std::string word = Greeting().FirstWord();
  std::jthread flood([&](const std::stop_token& stop) {
    std::deque<RawClient> crowd;
    for (int i = 0; !stop.stop_requested(); ++i) {
      crowd.emplace_back(server.Address(), word.substr(0, i % 3 ? word.size() : i % word.size()), kCrowd);
      if (crowd.size() > 400) crowd.pop_front();
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
  });
  std::this_thread::sleep_for(std::chrono::seconds(1));
  for (int guest = 0; guest < 10; ++guest) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    while (!Greeting(RawClient(server.Address(), "", kCrowd).Descriptor()).isDone)
      ASSERT_LT(std::chrono::steady_clock::now(), limit) << guest;
  }
}

TEST(Strangers, WhoChangesHisKeysWithoutEndStopsNobody) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db", {"--certificate", MakeTrialCertificate(folder)});
  const RawClient line(server.Address(), "", kCrowd);
  std::atomic<bool> hasBegun = false;
  std::atomic<bool> isOver = false;
  const std::jthread flood([&](const std::stop_token& stop) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    Greeting greeting(line.Descriptor());
    hasBegun = true;
    hasBegun.notify_one();
    while (greeting.isDone && !stop.stop_requested() && std::chrono::steady_clock::now() < end) greeting.ChangeKeys();
    isOver = !stop.stop_requested();
  });
  hasBegun.wait(false);
  EXPECT_TRUE(Greeting(RawClient(server.Address(), "", kOther).Descriptor()).isDone);
  EXPECT_FALSE(isOver);
}

TEST(Strangers, ARequestWhoseEndIsUnclearIsNotServed) {
  const HttpServer server(
      {}, [](const HttpRequest& request, const HttpServer::Reply& reply) { reply({200, request.body}); });
  const std::string chunk = "2\r\nab\r\n0\r\n\r\n";
  const struct {
    const char* version;
    const char* headers;
    const char* answer;
  } cases[] = {{"1.1", "Content-Length: 2", "200 2\r"},
               {"1.1", "Transfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip", "501 "},
               {"1.1", "Transfer-Encoding: xchunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip, chunked", "501 "},
               {"1.1", "Transfer-Encoding: chunked, identity", "501 "},
               {"1.1", "Transfer-Encoding: identity\r\nTransfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: gzip\r\nContent-Length: 2", "501 "},
               {"1.0", "Transfer-Encoding: chunked", "501 "},
               {"1.1", "Transfer-Encoding: chunked\r\nContent-Length: 2", "400 "},
               {"1.1", "Content-Length: 2\r\nTransfer-Encoding: chunked", "400 "},
               {"1.1", "Content-Length: 2\r\nContent-Length: 3", "400 "},
               {"1.1", "Transfer-Encoding : chunked", "400 "}};
  for (const auto& [version, headers, answer] : cases) {
    const bool isServed = std::string_view(answer).starts_with("200");
    // What follows a refusal is nobody's request.
    const std::string request =
        Concat("POST / HTTP/", version, "\r\n", headers, isServed ? "\r\nConnection: close" : "", "\r\n\r\n", chunk);
    const std::string text = RawClient(server.Address(), request).Answer();
    EXPECT_THAT(text, StartsWith(answer)) << headers;
    EXPECT_EQ(text.find("HTTP/1.1"), text.npos) << headers;
  }
  const std::string crowded =
      Concat("GET / HTTP/1.1\r\n", Strings::Replace(std::string(1000, 'x'), "x", "X: y\r\n"), "\r\n");
  EXPECT_THAT(RawClient(server.Address(), crowded).Answer(), StartsWith("431 "));
}

TEST(Strangers, AWrongCursorIsNoQuestionForTheDatabase) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.Prepare({});
  const std::string present = store.ReadNews({"chat"}, "", "").cursor;
  EXPECT_FALSE(store.ReadNews({"chat"}, "", present).isWhole);
  // "EPOCH TIME SNAPSHOT SEAL"
  std::vector<std::string> parts = Strings::Split(present, ' ');
  ASSERT_EQ(parts.size(), 4u);
  const std::string rubbish(4 << 20, '1');
  for (const std::string& snapshot :
       {std::string("x"), std::string("1:9:"), std::string("5:9"), std::string(), rubbish}) {
    parts[2] = snapshot;
    const std::string cursor = Strings::Join(parts, " ");
    EXPECT_TRUE(store.ReadNews({"chat"}, "", cursor).isWhole) << snapshot.substr(0, 40);
    EXPECT_TRUE(store.ChangedSince(cursor, nullptr).isAll) << snapshot.substr(0, 40);
  }
}

TEST(Strangers, OfTooManyConnectionsTheLargestCrowdGivesWay) {
  const auto guests = std::make_shared<Guests>();
  std::string left;
  std::deque<Guests::Visit> visits;
  for (const char* const address : {"a", "b", "b", "b", "c"}) {
    Guests::Visit& visit = visits.emplace_back(guests, address, "", [&left, address] { left += address; });
    if (*address == 'b') visit.LetListen();
  }
  visits[2].Serve();
  for (int i = 0; i < 4; ++i) guests->MakeRoom();
  EXPECT_EQ(left, "bbca");
  EXPECT_EQ(guests->Count(), 1u);
}

TEST(Strangers, WhatOneCustomerHasIsOneAddress) {
  for (const auto& [address, network] : {std::pair("2001:db8:7:12ab::5", "2001:db8:7::"),
                                         {"192.0.2.7", "192.0.2.7"},
                                         {"::ffff:192.0.2.7", "192.0.2.7"},
                                         {"::1", "::1"}})
    EXPECT_EQ(ClientAddress::NetworkOf(ClientAddress::Parse(address)), network);
  EXPECT_EQ(ClientAddress::HouseholdOf(ClientAddress::Parse("2001:db8:7:12ab::5")), "2001:db8:7:1200::");
  EXPECT_EQ(ClientAddress::HouseholdOf(ClientAddress::Parse("192.0.2.7")), "");
}

TEST(Strangers, WhatNobodyAsksForAnyMoreGoesAFewAtATime) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.Prepare({});
  Postgres database(postgres.Address());
  database.Connect();
  database.Ask(
      "INSERT INTO documents SELECT 'chat', n, pg_current_xact_id(), CASE WHEN n > 2500 THEN '{}'::jsonb END, CASE "
      "WHEN "
      "n < 2500 THEN now() - '3 days'::interval WHEN n = 2500 THEN now() END FROM generate_series(1, 2600) AS n");
  database.Ask(
      "INSERT INTO receipts SELECT 'phone' || n, 1, now() - (n % 4) * '1 day'::interval FROM generate_series(1, 4000) "
      "AS n");
  int steps = 1;
  while (store.Tidy()) ++steps;
  EXPECT_EQ(steps, 5);
  EXPECT_EQ(database.Ask("SELECT count(*) FROM documents").Integer(0, 0), 101);
  EXPECT_EQ(database.Ask("SELECT count(*) FROM receipts").Integer(0, 0), 2000);

  const TempFolder folder;
  EmbeddedDocuments file(folder.Path() / "documents.db", DocumentRules(), Sqlite::Flush::Never);
  const auto commit = [&](const char* sender, int64_t number) {
    return file.Commit({.writes = {{WriteKind::Merge, "a/a", {{"n", number}}}}, .sender = sender, .number = number});
  };
  commit("old phone", 1);
  commit("phone", 1);
  Sqlite rows(folder.Path() / "documents.db", Sqlite::Access::Shared);
  rows.Run(
      "WITH RECURSIVE n(i) AS (VALUES (1) UNION ALL SELECT i + 1 FROM n WHERE i < 99999) INSERT INTO receipts SELECT "
      "i, 1 FROM n");
  commit("phone", 2);
  file.Tidy();
  Sqlite::Statement left = rows.Ask("SELECT count(*), max(sender = 'phone'), max(sender = 'old phone') FROM receipts");
  ASSERT_TRUE(left.Next());
  EXPECT_LE(left.Integer(0), 100'000);
  EXPECT_EQ(left.Integer(1), 1);
  EXPECT_EQ(left.Integer(2), 0);
}

TEST(Strangers, TheOperatorIsToldWhatHeMistyped) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const TrialServer server(database);
  const std::string port = server.Address().substr(17, server.Address().size() - 18);
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"--port", port}, "Nothing can listen at 127.0.0.1, port "},
      {{"--certificate", "/nowhere.pem"}, "The certificate /nowhere.pem cannot be used: "},
      {{"--proxy", "our proxy"}, "A proxy is named by its address"}};
  for (const auto& [words, answer] : cases) {
    const std::string said = TrialServer(database, words).Address();
    EXPECT_THAT(said, testing::AllOf(StartsWith(answer), Not(HasSubstr("/usr/")))) << words.front();
  }
  const std::string rules = folder.Path() / "rules.json";
  std::ofstream(rules) << "{ \"players/{id}\": ";
  EXPECT_THAT(TrialServer(database, {"--rules", rules}).Address(), HasSubstr("rules.json:1: "));
  const std::filesystem::path mistyped = folder.Path() / "documnets/documents.db";
  EXPECT_THAT(TrialServer(mistyped).Address(), StartsWith("There is no folder "));
  EXPECT_FALSE(exists(mistyped.parent_path()));
  EXPECT_THAT(TrialServer(folder.Path() / "documnets.db", {"--write", "letters.json"}).Address(),
              StartsWith("There is no database "));
}

}  // namespace
