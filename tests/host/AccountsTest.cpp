#include <gmock/gmock.h>

#include <fstream>
#include <thread>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"

namespace {

using testing::HasSubstr;

std::string Program() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "manor-serve"; }

std::string Tell(const std::string& database, const char* task, const char* account) {
  return SideProgram({Program(), "--database", database, task, account}).ReadAll();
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
  // The option `--write` replaces whole documents. Players write these two themselves, and would lose the rest. So the
  // server refuses, and advises the operator to send a letter.
  EXPECT_THAT(write("UserGameProgressData/5/Data/GlobalData", R"({ "CoinsStorage": 700 })"), HasSubstr("a letter"));
  EXPECT_THAT(write("FBLeaderBoardNew/LeaderBoard/LBTeam/80000001", R"({ "TeamName": "Polite" })"),
              HasSubstr("a letter"));
  for (const Document& letter : server.OpenDatabase()->Read(DocumentSelection::Of(inbox + "639100000000000001"), {}))
    EXPECT_FALSE(letter.IsFound());
  EXPECT_EQ(write(inbox + "639100000000000001", good), "1 written\n");
}

// Each document that is written takes one of the database's locks, of which there are only some thousands. So the
// server must write these documents in several steps.
TEST(ServerOperator, WritesAnyNumberOfDocuments) {
  const TempFolder folder;
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  const std::string file = folder.Path() / "many.json";
  std::string documents = R"("FBLeaderBoardNew/LeaderBoard/Inbox/1": {})";
  for (int i = 2; i <= 20'000; ++i) documents += Concat(R"(, "FBLeaderBoardNew/LeaderBoard/Inbox/)", i, R"(": {})");
  std::ofstream(file) << "{" << documents << "}";
  EXPECT_EQ(Tell(postgres.Address(), "--write", file.c_str()), "20000 written\n");
}

TEST(ServerOperator, ReadsWhenARequestHasFailedAndWhy) {
  TrialPostgres postgres;
  SideProgram server({Program(), "--database", postgres.Address(), "--port", "0"});
  const std::string address = server.ReadLine();
  postgres.Crash();
  EXPECT_EQ(ServerConnection(address).Post("accounts/device", R"({"device": "phone"})", {}, 30).status, 503);
  server.End(SIGTERM);
  EXPECT_THAT(server.ReadAll(), testing::ContainsRegex("[0-9-]{10} [0-9:]{8}Z A request failed: the database is "));
}

TEST(ServerAccounts, DeviceBelongsToTheFirstSecretThatUsedIt) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone"};
  phone.Enter(server);
  // Registers again, as if the answer had been lost.
  phone.Enter(server);
  EXPECT_EQ(phone.Ask(server, "pass").status, 200);
  Handset thief{"phone"};
  EXPECT_EQ(thief.Ask(server, "device").status, 401);
  thief.secret = std::string(64, '0');
  EXPECT_EQ(thief.Ask(server, "pass").status, 401);
  EXPECT_EQ(phone.Ask(server, "device").status, 401);
}

// Databases that are in use contain accounts and devices in exactly this form. The server must always be able to read
// them.
TEST(ServerAccounts, StoredAccountsAndDevicesStillWork) {
  const TempFolder folder;
  TrialServer server(folder.Path() / "documents.db");
  Handset phone{"phone", std::string(64, '5')};
  const std::string proof = phone.ProofOf(server, "Hazel", "a good password");
  const auto sealed = [](const std::string& secret) { return Crypto::Hex(Crypto::Sha256(secret)); };
  const std::string id = "0123456789abcdef0123";
  const FieldValue linked = FieldValue::List({id + "-Google"});
  const std::string accounts = "Server/accounts/";
  const std::vector<DocumentWrite> stored = {
      {WriteKind::Set,
       accounts + "People/" + id,
       {{"name", "hazel"},
        {"proof", sealed(proof)},
        {"generation", 3},
        {"since", 1'700'000'000},
        {"names", linked},
        {"devices", FieldValue::List({SignedToken::MarkOf("phone")})}}},
      {WriteKind::Set, accounts + "Names/" + SignedToken::MarkOf("hazel"), {{"account", id}}},
      {WriteKind::Set,
       accounts + "Devices/" + SignedToken::MarkOf("phone"),
       {{"secret", sealed(phone.secret)},
        {"since", 1'700'000'000},
        {"used", true},
        {"links", FieldValue::List({id + "-Google 3"})}}},
      {WriteKind::Set, "UniqueIDPlatformRoot/5", {{"Device", "phone"}, {"Goolge", linked}}}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = stored}), CloudResult::Done);

  const auto save = [&] {
    HostedDocuments line(
        {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return phone.Renew(server); }});
    const DocumentWrite coins{WriteKind::Merge, "UserGameProgressData/5/Data/GlobalData", {{"CoinsStorage", 9}}};
    return line.Commit({.writes = {coins}, .user = "5"});
  };
  EXPECT_EQ(phone.CountMarks(server), 2u);
  EXPECT_EQ(save(), CloudResult::Done);
  Handset tablet{"tablet"};
  tablet.Enter(server);
  EXPECT_EQ(tablet.Try(server, "Hazel", proof), 200);
  EXPECT_EQ(tablet.said["id"].Text(), id + "-Google");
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
  // Signs in again, as if the answer had been lost.
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  EXPECT_EQ(phone.said["id"].Text(), id);
  EXPECT_EQ(SignedToken::ReadAsymmetric(phone.key, phone.said["token"].Text(), SignedToken::RealNow())["nonce"].Text(),
            "once");
  EXPECT_TRUE(SignedToken::ReadAsymmetric(std::string(64, '1'), phone.said["token"].Text(), 0).IsNull());

  EXPECT_EQ(tablet.SignIn(server, "Hazel", "another password"), 401);
  EXPECT_EQ(tablet.said.ToText(), ofNobody);
  // Making a new account must not open an existing one of the same name, whatever the password.
  for (const char* const password : {"another password", "a good password"})
    EXPECT_EQ(tablet.SignIn(server, "hazel", password, true), 409);
  EXPECT_EQ(tablet.CountMarks(server), 1u);
  EXPECT_EQ(tablet.SignIn(server, " HAZEL", "a good password"), 200);
  EXPECT_EQ(tablet.said["id"].Text(), id);
  EXPECT_EQ(tablet.CountMarks(server), 2u);
  // An account has another name for each provider. Somebody who knows the password must not be able to add names for
  // invented providers.
  const std::string proof = tablet.ProofOf(server, "Hazel", "a good password");
  EXPECT_EQ(tablet.Try(server, "Hazel", proof, false, "Invented"), 400);
  EXPECT_EQ(tablet.Try(server, "Hazel", proof, false, "Facebook"), 200);

  std::string fresh = Tell(database, "--reset-password", "Hazel");
  fresh.pop_back();
  EXPECT_EQ(phone.CountMarks(server), 1u);
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password"), 401);
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.c_str()), 200);
  EXPECT_THAT(Tell(database, "--reset-password", "Hazle"), HasSubstr("no such account"));
}

// Phones begin a name with a capital letter, and some keyboards write an accent as a character of its own. The server
// must still find the account.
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

// Tries wrong passwords for Hazel's account, on two servers with one database. `phone` is Hazel's own device.
struct Guessing {
  static constexpr int kMaxWrong = 20;

  Guessing() {
    phone.Enter(servers[0]);
    right = phone.ProofOf(servers[0], "Hazel", "a good password");
    EXPECT_EQ(phone.Try(servers[0], "Hazel", right, true), 200);
  }

  Handset NewDevice() {
    Handset device{Concat("device ", ++devices)};
    device.Enter(servers[devices % 2]);
    return device;
  }
  // Tries `count` wrong passwords, and returns how many the server has checked. It answers the others with 429: wait.
  int Guess(Handset device, const char* name, int count) const {
    int wrong = 0;
    for (int i = 0; i < count; ++i) {
      const std::string guess = right.substr(0, right.size() - 4) + Concat("x", 100 + i);
      const int status = device.Try(servers[i % 2], name, guess);
      EXPECT_TRUE(status == 401 || status == 429) << status;
      wrong += status == 401;
    }
    return wrong;
  }
  void LetTheWaitPass() const {
    const auto store = servers[0].OpenDatabase();
    for (const char* const place : {"Server/accounts/WrongPasswords", "Server/accounts/Devices"}) {
      for (const Document& count : store->Read({place}, {}))
        store->Commit({.writes = {{WriteKind::Merge, count.path, {{"wrongUntil", SignedToken::RealNow() - 1}}}}});
    }
  }

  const TrialPostgres postgres;
  TrialServer servers[2] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  Handset phone{"phone"};
  std::string right;
  std::atomic<int> devices = 0;
};

TEST(ServerAccounts, OfThousandsOfGuessesAtOnceTwentyAreLookedAt) {
  Guessing all;
  std::atomic<int> looked = 0;
  std::vector<std::jthread> crowd;
  for (int i = 0; i < 20; ++i) crowd.emplace_back([&] { looked += all.Guess(all.NewDevice(), "Hazel", 150); });
  // Meanwhile Hazel can still sign in on the phone that she has used before.
  EXPECT_EQ(all.phone.Try(all.servers[1], "Hazel", all.right), 200);
  crowd.clear();
  EXPECT_EQ(looked, Guessing::kMaxWrong);

  Handset next = all.NewDevice();
  all.servers[0].Kill();
  all.servers[0].Start();
  for (const TrialServer& server : all.servers) {
    EXPECT_EQ(next.Try(server, "Hazel", all.right), 429);
    EXPECT_TRUE(next.said["minutes"].Int() > 0 && next.said["minutes"].Int() <= 10) << next.said.ToText();
    EXPECT_EQ(all.phone.Try(server, "Hazel", all.right), 200);
  }
  // The limit is the same for a name that has no account. Otherwise strangers could find out which names have one.
  EXPECT_EQ(all.Guess(all.NewDevice(), "Nobody", 2 * Guessing::kMaxWrong), Guessing::kMaxWrong);
  all.LetTheWaitPass();
  EXPECT_EQ(next.Try(all.servers[0], "Hazel", all.right), 200);
}

TEST(ServerAccounts, RightPasswordsAreNotCounted) {
  Guessing all;
  EXPECT_EQ(all.Guess(all.NewDevice(), "Hazel", Guessing::kMaxWrong - 1), Guessing::kMaxWrong - 1);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(all.NewDevice().Try(all.servers[i % 2], "Hazel", all.right), 200);
  EXPECT_EQ(all.Guess(all.NewDevice(), "Hazel", 2), 1);
}

// Hazel may have signed in once on somebody else's phone. Without this limit, that person could try any number of
// passwords there.
TEST(ServerAccounts, KnownDevicesHaveTheirOwnGuessLimit) {
  Guessing all;
  EXPECT_EQ(all.Guess(all.phone, "Hazel", 2 * Guessing::kMaxWrong), Guessing::kMaxWrong);
  EXPECT_EQ(all.NewDevice().Try(all.servers[0], "Hazel", all.right), 200);
}

TEST(ServerAccounts, ANewPasswordOpensThemAtOnceAlsoWhileOthersGuessOn) {
  Guessing all;
  Handset tablet = all.NewDevice();
  EXPECT_EQ(tablet.Try(all.servers[0], "Hazel", all.right), 200);
  EXPECT_EQ(all.Guess(all.phone, "Hazel", 2 * Guessing::kMaxWrong), Guessing::kMaxWrong);
  EXPECT_EQ(all.Guess(all.NewDevice(), "Hazel", 2 * Guessing::kMaxWrong), Guessing::kMaxWrong);
  std::string fresh = Tell(all.postgres.Address(), "--reset-password", "Hazel");
  fresh.resize(fresh.find('\n'));
  EXPECT_EQ(all.phone.SignIn(all.servers[0], "Hazel", fresh.c_str()), 200);
  EXPECT_EQ(all.Guess(all.NewDevice(), "Hazel", 2 * Guessing::kMaxWrong), Guessing::kMaxWrong);
  EXPECT_EQ(all.NewDevice().SignIn(all.servers[0], "Hazel", fresh.c_str()), 429);
  EXPECT_EQ(tablet.SignIn(all.servers[0], "Hazel", fresh.c_str()), 200);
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
    HostedDocuments line(
        {.address = server.Address(), .sessionTokenFor = [&](const std::string&, bool) { return pass; }});
    const DocumentSelection copy{Concat("UserGameProgressData/", player, "/Data")};
    EXPECT_EQ(line.Read(copy, player).result, CloudResult::Refused) << name;
    const DocumentWrite write{WriteKind::Merge, copy.collection + "/GlobalData", {{"CoinsStorage", 0}}};
    EXPECT_EQ(line.Commit({.writes = {write}, .user = player}), CloudResult::Refused) << name;
  }
}

}  // namespace
