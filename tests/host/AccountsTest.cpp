#include <gmock/gmock.h>

#include <fstream>
#include <thread>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"

namespace {

using testing::HasSubstr;

std::string Tell(const std::string& database, const char* task, const char* account) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "manor-serve";
  return SideProgram({program, "--database", database, task, account}).ReadAll();
}

TEST(ServerOperator, WritesNoDocumentThatTheGameCouldNotRead) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const std::string file = folder.Path() / "letters.json";
  const TrialServer server(database);
  const std::string inbox = "FBLeaderBoardNew/LeaderBoard/Inbox/";
  const auto write = [&](const std::string& path, const std::string& fields) {
    std::ofstream(file) << "{ \"" << path << "\": " << fields << " }";
    return Tell(database, "--write", file.c_str());
  };
  const std::string good = R"({ "messageSendTime": 639100000000000001, "messageText": "Hi", "sendTo": ["Android"] })";
  EXPECT_THAT(write(inbox + "639100000000000001", R"({ "mesageText": "Hi" })"),
              HasSubstr("\"mesageText\" does not fit"));
  EXPECT_THAT(write(inbox + "639100000000000002", good), HasSubstr("must be the same"));
  EXPECT_THAT(write("FBLeaderBoardNew/LeaderBord/Inbox/639100000000000001", good),
              HasSubstr("which documents there are"));
  for (const Document& letter : server.OpenDatabase()->Read(DocumentSelection::Of(inbox + "639100000000000001"), {}))
    EXPECT_FALSE(letter.IsFound());
  EXPECT_EQ(write(inbox + "639100000000000001", good), "1 written\n");
}

// A database has only so many locks to give.
TEST(ServerOperator, WritesAnyNumberOfDocuments) {
  const TempFolder folder;
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  const std::string file = folder.Path() / "many.json";
  std::string documents = R"("UserGameFriendDataBase/1": {})";
  for (int i = 2; i <= 20'000; ++i) documents += Concat(R"(, "UserGameFriendDataBase/)", i, R"(": {})");
  std::ofstream(file) << "{" << documents << "}";
  EXPECT_EQ(Tell(postgres.Address(), "--write", file.c_str()), "20000 written\n");
}

TEST(ServerAccounts, ADeviceIsOnlyWhoFirstUsedItsSecret) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  phone.Enter(server);
  // Its answer was lost, so it asks again.
  phone.Enter(server);
  EXPECT_EQ(phone.Ask(server, "pass").status, 200);
  Handset thief{"phone"};
  EXPECT_EQ(thief.Ask(server, "device").status, 401);
  thief.secret = std::string(64, '0');
  EXPECT_EQ(thief.Ask(server, "pass").status, 401);
  EXPECT_EQ(phone.Ask(server, "device").status, 401);
}

TEST(ServerAccounts, APlayerOfAnOlderDatabaseGoesOnOnHisDevice) {
  const TempFolder folder;
  TrialServer server(folder.Path() / "documents.db");
  const std::string record = "FBLeaderBoardNew/LeaderBoard/LBData/7";
  const std::string old = "https://accounts.invalid/pictures/hazel@example.com";
  ASSERT_EQ(server.Enrol("7"), CloudResult::Done);
  server.OpenDatabase()->Commit({.writes = {{WriteKind::Merge, record, {{"GoogleProfileUrl", old}}},
                                            {WriteKind::Delete, "Server/accounts/Keys/pictures"}}});
  server.Kill();
  server.Start();

  Handset phone{"device of 7"};
  phone.Enter(server);
  const std::string pass = Json::Parse(phone.Ask(server, "pass").body)["pass"].Text();
  HostedDocuments line({.address = server.Address(), .passFor = [&](const std::string&, bool) { return pass; }});
  const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/7/Data/GlobalData", {{"Level", 9}}};
  EXPECT_EQ(line.Commit({.writes = {save}, .user = "7"}), CloudResult::Done);
  const DocumentList seen = line.Read(DocumentSelection::Of(record), "7");
  EXPECT_THAT(seen.documents.at(0)["GoogleProfileUrl"].Text(), Not(HasSubstr("@")));
}

TEST(ServerAccounts, OpenForTheirPasswordsAlone) {
  const TrialPostgres postgres;
  const std::string database = postgres.Address();
  const TrialServer server(database);
  Handset phone{"phone"};
  Handset tablet{"tablet"};
  phone.Enter(server);
  tablet.Enter(server);

  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password"), 401);
  const std::string ofNobody = phone.said.ToText();
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string id = phone.said["id"].Text();
  // The answer was lost.
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  EXPECT_EQ(phone.said["id"].Text(), id);
  EXPECT_EQ(SignedToken::ReadSealed(phone.key, phone.said["token"].Text(), SignedToken::RealNow())["nonce"].Text(),
            "once");
  EXPECT_TRUE(SignedToken::ReadSealed(std::string(64, '1'), phone.said["token"].Text(), 0).IsNull());

  EXPECT_EQ(tablet.SignIn(server, "Hazel", "another password"), 401);
  EXPECT_EQ(tablet.said.ToText(), ofNobody);
  // A new account opens nobody else's, whatever the password.
  for (const char* const password : {"another password", "a good password"})
    EXPECT_EQ(tablet.SignIn(server, "hazel", password, true), 409);
  EXPECT_EQ(tablet.CountMarks(server), 1u);
  EXPECT_EQ(tablet.SignIn(server, " HAZEL", "a good password"), 200);
  EXPECT_EQ(tablet.said["id"].Text(), id);
  EXPECT_EQ(tablet.CountMarks(server), 2u);

  const std::string account = id.substr(0, id.find('-'));
  // Or an operator who resets the one could mean the other.
  EXPECT_EQ(tablet.SignIn(server, account.c_str(), "a good password", true), 409);
  std::string fresh = Tell(database, "--reset-password", account.c_str());
  fresh.pop_back();
  EXPECT_EQ(phone.CountMarks(server), 1u);
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password"), 401);
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.c_str()), 200);
}

// Telephones begin with a capital, and keyboards differ in how they write an accent.
TEST(ServerAccounts, GoByTheirNamesHoweverTheyAreWritten) {
  const TempFolder folder;
  TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  phone.Enter(server);
  const std::pair<const char*, std::vector<const char*>> accounts[] = {
      {"Éva", {"éva", "E\u0301va ", "ÉVA"}}, {"Анна", {"анна"}}, {"ışıl", {"Işıl", "IŞIL"}}, {"İnci", {"inci"}}};
  for (const auto& [name, others] : accounts) {
    ASSERT_EQ(phone.SignIn(server, name, "a good password", true), 200) << name;
    for (const char* const other : others) {
      EXPECT_EQ(phone.SignIn(server, other, "a good password"), 200) << other;
      EXPECT_EQ(phone.SignIn(server, other, "another password", true), 409) << other;
    }
  }

  // As they were stored at first: only A to Z were made small, so that "Zoé" and "ZOÉ" were two.
  const std::string people = "Server/accounts/People/";
  const auto store = server.OpenDatabase();
  const std::string key =
      store->Read(DocumentSelection::Of("Server/accounts/Keys/signing"), {}).documents.at(0)["secret"].Text();
  for (const char* const name : {"zoé", "zoÉ", "Ödön"}) {
    const std::string proof = PasswordProof::Make(name, Digest::HmacSha256(key, Concat("salt ", name)));
    const Fields account = {{"name", name}, {"proof", Digest::Hex(Digest::Sha256(proof))}, {"generation", 1}};
    store->Commit({.writes = {{WriteKind::Create, people + Digest::Hex(name), account}}});
  }
  store->Commit({.writes = {{WriteKind::Delete, "Server/accounts/Keys/names"}}});
  server.Kill();
  server.Start();
  EXPECT_EQ(phone.SignIn(server, "Zoé", "zoé"), 200);
  EXPECT_EQ(phone.SignIn(server, "ZOÉ", "zoÉ"), 200);
  EXPECT_EQ(phone.SignIn(server, "Ödön", "Ödön"), 200);
  EXPECT_EQ(phone.SignIn(server, "o\u0308do\u0308n", "Ödön"), 200);
  EXPECT_EQ(phone.SignIn(server, "zoé", "a good password", true), 409);
}

TEST(ServerAccounts, OfThoseWhoWantOneNameAtOnceOneGetsIt) {
  const TrialPostgres postgres;
  const TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  std::atomic<int> got = 0;
  std::vector<std::jthread> players;
  for (int i = 0; i < 6; ++i) {
    players.emplace_back([&, i] {
      Handset phone{Concat("phone ", i)};
      phone.Enter(servers[i % 2]);
      got += phone.SignIn(servers[i % 2], "Hazel", "a good password", true) == 200;
    });
  }
  players.clear();
  EXPECT_EQ(got, 1);
}

TEST(ServerAccounts, WhoGuessesHasToWaitButNotThePlayerOnHisOwnDevice) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  Handset stranger{"stranger"};
  phone.Enter(server);
  stranger.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  for (int guess = 0; guess < 5; ++guess) EXPECT_EQ(stranger.SignIn(server, "Hazel", "12345678"), 401);
  EXPECT_EQ(stranger.SignIn(server, "Hazel", "a good password"), 429);
  EXPECT_GT(stranger.said["minutes"].Int(), 0);
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password"), 200);

  // However many guess, she can sign in on a new phone elsewhere.
  Json::Node question = Json::Node::Object();
  question.Set("name", "Hazel");
  const std::string salt = Json::Parse(stranger.Ask(server, "salt", question).body)["salt"].Text();
  const auto proofOf = [&](const char* password) {
    return PasswordProof::Make(password, Digest::FromBase64(salt).value_or(""));
  };
  const auto signIn = [&](const std::string& from, const std::string& proof, const char* provider = "Google") {
    const std::string form = Concat(R"({"device": "stranger", "secret": ")", stranger.secret,
                                    R"(", "name": "Hazel", "provider": ")", provider, R"(", "proof": ")", proof, "\"}");
    const std::string request = Strings::Replace(Post("sign-in", form), "/documents/", "/accounts/");
    return RawClient(server.Address(), request, from.c_str()).Answer().substr(0, 3);
  };
  const std::string wrong = proofOf("12345678");
  const std::string right = proofOf("a good password");
  for (int guess = 0; guess < 48; ++guess) signIn(Concat("127.0.2.", guess % 12 + 1), wrong);
  EXPECT_EQ(signIn("127.0.2.1", right), "429");
  EXPECT_EQ(signIn("127.0.3.1", right), "200");
  // Whoever knows her password once must not give her account any number of names.
  EXPECT_EQ(signIn("127.0.3.1", right, "Invented"), "400");
  EXPECT_EQ(signIn("127.0.3.1", right, "Facebook"), "200");
  // Nor may he who had her as a guest once try all passwords.
  for (int guess = 0; guess < 5; ++guess) signIn("127.0.3.1", wrong);
  EXPECT_EQ(signIn("127.0.3.1", right), "429");
}

TEST(ServerAccounts, AnOldPlayerIsNotNewOnHisNextPhonesButOnNoCrowdOfThem) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  int old = 0;
  for (int i = 0; i < 8; ++i) {
    Handset phone{Concat("phone ", i)};
    phone.Enter(server);
    ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", i == 0), 200);
    const std::string account = phone.said["id"].Text();
    const std::string place = "Server/accounts/People/" + account.substr(0, account.find('-'));
    server.OpenDatabase()->Commit({.writes = {{WriteKind::Merge, place, {{"since", 7}}}}});
    old += phone.Claims(server)["since"].Int() == 7;
  }
  EXPECT_EQ(old, 5);
}

TEST(ServerAccounts, NoDeviceGoesByTheNameOfAnAccount) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  phone.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string account = phone.said["id"].Text();
  const std::vector<DocumentWrite> players = {
      {WriteKind::Merge, "UniqueIDPlatformRoot/7", {{"Device", "phone"}, {"Goolge", FieldValue::List({account})}}},
      {WriteKind::Merge, "UniqueIDPlatformRoot/8", {{"Goolge", FieldValue::List({"hazel@example.com"})}}},
      {WriteKind::Merge, "UserGameProgressData/7/Data/GlobalData", {{"CoinsStorage", 200}}},
      {WriteKind::Merge, "UserGameProgressData/8/Data/GlobalData", {{"CoinsStorage", 200}}}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = players}), CloudResult::Done);

  for (const auto& [name, player] : {std::pair(account, "7"), {"hazel@example.com", "8"}}) {
    Handset thief{name};
    thief.Enter(server);
    const std::string pass = Json::Parse(thief.Ask(server, "pass").body)["pass"].Text();
    HostedDocuments line({.address = server.Address(), .passFor = [&](const std::string&, bool) { return pass; }});
    const DocumentSelection copy{Concat("UserGameProgressData/", player, "/Data")};
    EXPECT_EQ(line.Read(copy, player).result, CloudResult::Refused) << name;
    const DocumentWrite write{WriteKind::Merge, copy.collection + "/GlobalData", {{"CoinsStorage", 0}}};
    EXPECT_EQ(line.Commit({.writes = {write}, .user = player}), CloudResult::Refused) << name;
  }
}

}  // namespace
