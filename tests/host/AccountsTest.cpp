#include <gmock/gmock.h>

#include "engine/cloud/ServerLine.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Digest.h"
#include "engine/objects/Strings.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using testing::HasSubstr;

// A device as the server knows it.
struct Handset {
  ServerLine::Answer Ask(const TrialServer& server, const char* request, Json::Node question = Json::Node::Object()) {
    question.Set("device", name);
    if (!secret.empty()) question.Set("secret", secret);
    return ServerLine(server.Address()).Post(Concat("accounts/", request), question.ToText(), {}, 30);
  }

  void Enter(const TrialServer& server) {
    const Json::Node answer = Json::Parse(Ask(server, "device").body);
    secret = answer["secret"].Text();
    key = answer["key"].Text();
  }

  int SignIn(const TrialServer& server, const char* account, const char* password, bool isNew = false) {
    Json::Node form = Json::Node::Object();
    form.Set("name", account);
    form.Set("password", password);
    form.Set("new", isNew);
    form.Set("provider", "Google");
    form.Set("nonce", "once");
    const ServerLine::Answer answer = Ask(server, "sign-in", form);
    said = Json::Parse(answer.body);
    return answer.status;
  }

  // How many names its next pass vouches for.
  size_t CountMarks(const TrialServer& server) {
    const std::string pass = Json::Parse(Ask(server, "pass").body)["pass"].Text();
    return Json::Parse(Digest::FromBase64(pass.substr(0, pass.find('.'))).value_or(""))["marks"].Size();
  }

  std::string name;
  std::string secret = {};
  std::string key = {};
  Json::Node said = {};
};

std::string Tell(const std::string& database, const char* task, const char* account) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "manor-serve";
  return SideProgram({program, "--database", database, task, account}).ReadAll();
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
  server.OpenDatabase()->Commit({.writes = {{WriteKind::Merge, record, {{"GoogleProfileUrl", old}}}}});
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

TEST(ServerAccounts, OpenForTheirPasswordsAloneAndSayNothingOfOthers) {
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
  EXPECT_EQ(SignedToken::ReadSealed(phone.key, phone.said["token"].Text(), SignedToken::RealNow())["nonce"].Text(),
            "once");
  EXPECT_TRUE(SignedToken::ReadSealed(std::string(64, '1'), phone.said["token"].Text(), 0).IsNull());

  EXPECT_EQ(tablet.SignIn(server, "Hazel", "another password"), 401);
  EXPECT_EQ(tablet.said.ToText(), ofNobody);
  // Whoever wants a name that is taken gets an account too, and learns nothing.
  EXPECT_EQ(tablet.SignIn(server, "hazel", "another password", true), 200);
  EXPECT_NE(tablet.said["id"].Text(), id);
  EXPECT_EQ(tablet.SignIn(server, " HAZEL", "a good password"), 200);
  EXPECT_EQ(tablet.said["id"].Text(), id);
  EXPECT_EQ(tablet.CountMarks(server), 3u);

  EXPECT_THAT(Tell(database, "--reset-password", "hazel"), HasSubstr("Several accounts"));
  const std::string account = id.substr(0, id.find('-'));
  std::string fresh = Tell(database, "--reset-password", account.c_str());
  fresh.pop_back();
  EXPECT_EQ(phone.CountMarks(server), 1u);
  EXPECT_EQ(phone.SignIn(server, "Hazel", "a good password"), 401);
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.c_str()), 200);
  EXPECT_EQ(Tell(database, "--close-account", account.c_str()), "closed\n");
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.c_str()), 401);
  EXPECT_EQ(phone.CountMarks(server), 1u);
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
