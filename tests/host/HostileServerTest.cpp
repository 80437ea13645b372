#include <gmock/gmock.h>

#include <thread>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/FieldJson.h"
#include "engine/cloud/SignedToken.h"
#include "game/deeds/FriendDeeds.h"
#include "game/deeds/TeamDeeds.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"

// Attacks on the server itself. `kRows` lists them, and each is tried with PostgreSQL and with a database file.
namespace {

using enum CloudResult;
using testing::HasSubstr;
using testing::StartsWith;

constexpr const char* kCrowd = "127.0.0.2";

// A server with two players: Eve (9) attacks it, and Ann (7) wants to play.
struct Site {
  explicit Site(bool isPostgres, const std::vector<std::string>& words)
      : postgres(isPostgres ? std::optional<TrialPostgres>(std::in_place) : std::nullopt),
        server(database, words),
        eve(server.ConnectionOf("9")),
        ann(server.ConnectionOf("7")) {
    EXPECT_EQ(server.EnrolAll({"9", "7"}), Done);
  }

  std::string Ask(std::string_view path, std::string_view body, const char* from = kCrowd) const {
    return RawClient(server.Address(), Post(path, body, With(server.SessionTokenOf("9", INT64_MAX), "9")), from)
        .Answer();
  }
  std::string Operate(const char* task, const char* account, const char* player = "") const {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "manor-serve";
    std::vector<std::string> words = {program, "--database", database, task, account};
    if (*player) words.insert(words.end(), {"--player", player});
    return SideProgram(words).ReadAll();
  }
  std::optional<CloudResult> SaveOfAnn(int level) {
    const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/7/Data/GlobalData", {{"Level", level}}};
    return ann.Commit({.writes = {save}, .user = "7"});
  }

  const TempFolder folder;
  std::optional<TrialPostgres> postgres;
  const std::string database = postgres ? postgres->Address() : (folder.Path() / "documents.db").string();
  TrialServer server;
  HostedDocuments eve;
  HostedDocuments ann;
};

void GuessAtNewAccounts(Site& site) {
  Handset phone{"phone"};
  Handset stranger{"stranger"};
  phone.Enter(site.server);
  stranger.Enter(site.server);
  ASSERT_EQ(phone.SignIn(site.server, "Hazel", "a good password", true), 200);
  for (const char* const guess : {"12345678", "password", "a good password"})
    EXPECT_EQ(stranger.SignIn(site.server, "Hazel", guess, true), 409);
  EXPECT_EQ(stranger.CountMarks(site.server), 1u);
  // The three attempts to make an account don't count as wrong passwords, so the stranger still has 20 tries.
  const std::string wrong = stranger.ProofOf(site.server, "Hazel", "12345678");
  for (int guess = 0; guess < 20; ++guess) EXPECT_EQ(stranger.Try(site.server, "Hazel", wrong), 401);
  EXPECT_EQ(stranger.SignIn(site.server, "Hazel", "a good password"), 429);
  EXPECT_EQ(stranger.SignIn(site.server, "Mallory", "his own password", true), 200);
  EXPECT_EQ(phone.SignIn(site.server, "Hazel", "a good password"), 200);
}

// A thief knows Hazel's password, has played as her, and has added another account to her player. A new password must
// lock the thief out.
void StayAfterAReset(Site& site) {
  const TrialServer& server = site.server;
  Handset phone{"phone"};
  Handset thief{"thief"};
  phone.Enter(server);
  thief.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string account = phone.said["id"].Text();
  ASSERT_EQ(thief.SignIn(server, "Mallory", "his own password", true), 200);
  const std::string his = thief.said["id"].Text();
  ASSERT_EQ(thief.SignIn(server, "Hazel", "a good password"), 200);
  const Fields owners = {{"Device", "thief"}, {"Goolge", FieldValue::List({account, his})}, {"Apple", his}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/5", owners}}}), Done);

  const auto lineWith = [&](const std::string& pass) {
    return HostedDocuments::Options{.address = server.Address(), .sessionTokenFor = [pass](auto&&...) { return pass; }};
  };
  HostedDocuments line(lineWith(thief.said["pass"].Text()));
  const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/5/Data/GlobalData", {{"CoinsStorage", 9}}};
  const DocumentWrite entry{WriteKind::Merge, "UniqueIDPlatformRoot/5", {{"Goolge", FieldValue::Union(his)}}};
  ASSERT_EQ(line.Commit({.writes = {save}, .user = "5"}), Done);
  // The server has checked the thief's rights for the present version of the document. If the commit expects a later
  // version, it must not be stored: the thief may have lost these rights by then.
  DocumentCommit later{.writes = {entry}, .user = "5"};
  later.expected[entry.path] =
      server.OpenDatabase()->Read(DocumentSelection::Of(entry.path), {}).documents[0].version + 1;
  EXPECT_EQ(line.Commit(later), std::nullopt);
  // The thief keeps adding his account again while the operator resets the password.
  std::jthread stubborn([&](const std::stop_token& stop) {
    HostedDocuments again(
        {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return thief.Renew(server); }});
    while (!stop.stop_requested()) again.Commit({.writes = {entry}, .user = "5"});
  });
  const std::string fresh = site.Operate("--reset-password", "hazel");
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  stubborn = {};
  EXPECT_NE(line.Commit({.writes = {save}, .user = "5"}), Done);
  HostedDocuments anew(lineWith(thief.Renew(server)));
  EXPECT_EQ(anew.Commit({.writes = {save}, .user = "5"}), Refused);
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.substr(0, fresh.find('\n')).c_str()), 200);
  HostedDocuments hers(lineWith(phone.Renew(server)));
  EXPECT_EQ(hers.Commit({.writes = {save}, .user = "5"}), Done);
}

// A thief knew Hazel's password, and has replaced her device and her account with the thief's own. The operator gives
// the player back to her.
void TakeAPlayerWhole(Site& site) {
  const TrialServer& server = site.server;
  Handset phone{"phone"};
  Handset thief{"thief"};
  phone.Enter(server);
  thief.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string hers = phone.said["id"].Text();
  const Fields owners = {{"Device", "phone"}, {"Goolge", FieldValue::List({hers})}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/5", owners}}}), Done);
  ASSERT_EQ(thief.SignIn(server, "Mallory", "his own password", true), 200);
  const Fields his = {{"Device", "thief"}, {"Goolge", FieldValue::List({thief.said["id"].Text()})}};
  ASSERT_EQ(thief.SignIn(server, "Hazel", "a good password"), 200);
  HostedDocuments robber(
      {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return thief.Renew(server); }});
  ASSERT_EQ(robber.Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/5", his}}, .user = "5"}), Done);

  const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/5/Data/GlobalData", {{"CoinsStorage", 9}}};
  EXPECT_THAT(site.Operate("--reset-password", "mallory", "5"), HasSubstr("Nothing to give back"));
  const std::string fresh = site.Operate("--reset-password", "hazel", "5");
  EXPECT_EQ(thief.SignIn(server, "Mallory", "his own password"), 401);
  EXPECT_EQ(robber.Commit({.writes = {save}, .user = "5"}), Refused);
  EXPECT_EQ(phone.SignIn(server, "Hazel", fresh.substr(0, fresh.find('\n')).c_str()), 200);
  HostedDocuments owner(
      {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return phone.Renew(server); }});
  EXPECT_EQ(owner.Commit({.writes = {save}, .user = "5"}), Done);
}

// Hazel had no account yet. A thief has found her phone, and made the player's first account there.
void AddTheFirstAccountOnHerPhone(Site& site) {
  const TrialServer& server = site.server;
  Handset phone{"phone"};
  Handset thief{"thief"};
  phone.Enter(server);
  thief.Enter(server);
  const auto enter = [&](Handset& device, const Fields& owners) {
    HostedDocuments line(
        {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return device.Renew(server); }});
    return line.Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/5", owners}}, .user = "5"});
  };
  const DocumentWrite guest{WriteKind::Set, "UniqueIDPlatformRoot/5", {{"Device", "phone"}}};
  ASSERT_EQ(server.OpenDatabase()->Commit({.writes = {guest}}), Done);
  ASSERT_EQ(phone.SignIn(server, "Mallory", "his own password", true), 200);
  const FieldValue his = FieldValue::List({phone.said["id"].Text()});
  ASSERT_EQ(enter(phone, {{"Device", "phone"}, {"Goolge", his}}), Done);
  ASSERT_EQ(thief.SignIn(server, "Mallory", "his own password"), 200);
  ASSERT_EQ(enter(thief, {{"Device", "thief"}, {"Goolge", his}}), Done);

  const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/5/Data/GlobalData", {{"CoinsStorage", 9}}};
  Handset stranger{"stranger"};
  stranger.Enter(server);
  ASSERT_EQ(stranger.SignIn(server, "Eve", "a third password", true), 200);
  EXPECT_THAT(site.Operate("--reset-password", "eve", "5"), HasSubstr("did not begin with that account"));
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  site.Operate("--reset-password", "hazel", "5");
  const auto saveFrom = [&](Handset& device) {
    HostedDocuments line(
        {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return device.Renew(server); }});
    return line.Commit({.writes = {save}, .user = "5"});
  };
  EXPECT_EQ(saveFrom(phone), Done);
  EXPECT_EQ(saveFrom(stranger), Refused);
  // It takes the server a moment to notice that the thief's account was removed.
  for (int tries = 0; tries < 100 && saveFrom(thief) != Refused; ++tries)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_EQ(saveFrom(thief), Refused);
}

// Hazel shares her manor with Eve, who forgets her password. After the reset, both must still be able to play there.
void LoseAPasswordInASharedManor(Site& site) {
  const TrialServer& server = site.server;
  Handset phone{"phone"};
  Handset guest{"guest"};
  phone.Enter(server);
  guest.Enter(server);
  ASSERT_EQ(phone.SignIn(server, "Hazel", "a good password", true), 200);
  const std::string hers = phone.said["id"].Text();
  ASSERT_EQ(guest.SignIn(server, "Eve", "her own password", true), 200);
  const std::string eves = guest.said["id"].Text();
  const Fields first = {{"Goolge", FieldValue::List({hers})}};
  const Fields shared = {{"Goolge", FieldValue::List({hers, eves})}};
  const std::unique_ptr<DocumentStore> direct = server.OpenDatabase();
  direct->Commit({.writes = {{WriteKind::Set, "UniqueIDPlatformRoot/5", shared},
                             {WriteKind::Set, "Server/accounts/FirstOwners/5", first}}});
  const auto saveFrom = [&](Handset& device) {
    HostedDocuments line(
        {.address = server.Address(), .sessionTokenFor = [&](auto&&...) { return device.Renew(server); }});
    const DocumentWrite save{WriteKind::Merge, "UserGameProgressData/5/Data/GlobalData", {{"CoinsStorage", 9}}};
    return line.Commit({.writes = {save}, .user = "5"});
  };
  const std::string fresh = site.Operate("--reset-password", "eve");
  EXPECT_EQ(guest.SignIn(server, "Eve", fresh.substr(0, fresh.find('\n')).c_str()), 200);
  EXPECT_EQ(saveFrom(phone), Done);
  EXPECT_EQ(saveFrom(guest), Done);
}

void SaveWhatTakesLong(Site& site) {
  std::string friends;
  for (int i = 0; i < 110'000; ++i) friends += Concat(i, ",");
  const DocumentWrite turned{WriteKind::Merge, "UserGameFriendDataBase/9", {{"UserGameFriendsData", friends}}};
  EXPECT_EQ(site.eve.Commit({.writes = {turned}, .user = "9"}), Refused);
  DocumentWrite emptied{WriteKind::Merge, "UserGameProgressData/9/Data/GameChoiceScrollData"};
  for (int i = 0; i < 21'000; ++i) emptied.fields[Concat(i)] = FieldValue::DeleteField();
  EXPECT_THAT(site.Ask("commit", DocumentWire::Write(DocumentCommit{{emptied}}).ToText()), StartsWith("400 "));

  DocumentWrite large{WriteKind::Merge, "UserGameProgressData/9/Data/GameChoiceScrollData"};
  for (int i = 0; i < 1800; ++i) large.fields[Concat("ScrollData_E_1_T_", i)] = std::string(90, 'x');
  const std::string save = Post("commit", DocumentWire::Write(DocumentCommit{{large}}).ToText(),
                                With(site.server.SessionTokenOf("9", INT64_MAX), "9"));
  const std::string viewers = Strings::Replace(std::string(500'000, ','), ",", "1,");
  for (const char* const others : {"LBData/9", "LBData/7"}) {
    const DocumentWrite many{
        WriteKind::Merge, Concat("FBLeaderBoardNew/LeaderBoard/", others), {{"ViewedUsers", viewers}}};
    EXPECT_EQ(site.eve.Commit({.writes = {many}, .user = "9"}), Refused);
  }
  std::deque<RawClient> crowd;
  for (int i = 0; i < 40; ++i) crowd.emplace_back(site.server.Address(), save, kCrowd);
  for (int level = 1; level < 10; ++level) EXPECT_EQ(site.SaveOfAnn(level), Done);
  for (const RawClient& client : crowd) EXPECT_THAT(client.Answer(), StartsWith("200 "));
  for (int i = 1800; i < 2600; ++i) large.fields[Concat("ScrollData_E_1_T_", i)] = std::string(90, 'x');
  EXPECT_EQ(site.eve.Commit({.writes = {large}, .user = "9"}), Refused);
}

// These requests have an invalid session token. The thread that receives all requests refuses them itself, and must
// still have time for Ann.
void ShoutWithoutAPass(Site& site) {
  std::string requests;
  for (int i = 0; i < 5000; ++i) requests += "GET /x HTTP/1.1\r\nAuthorization: Bearer x.y\r\n\r\n";
  std::deque<RawClient> crowd;
  for (int i = 0; i < 50; ++i) crowd.emplace_back(site.server.Address(), requests, kCrowd);
  const auto start = std::chrono::steady_clock::now();
  for (int level = 1; level < 5; ++level) EXPECT_EQ(site.SaveOfAnn(level), Done);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(4));
}

void AskForMuchAndReadNothing(Site& site) {
  for (const char* const all : {"UserGameFriendshipDataBase", "UserGameProgressData/7/Data", "UserGameFriendDataBase"})
    EXPECT_THAT(site.Ask("read", Concat(R"({"place": ")", all, "\"}")), StartsWith("403 ")) << all;

  const std::unique_ptr<DocumentStore> direct = site.server.OpenDatabase();
  for (const char* const part : {"MapData", "GameModelData", "GlobalData", "GameOtherIntData"})
    direct->Commit(
        {.writes = {
             {WriteKind::Set, Concat("UserGameProgressData/9/Data/", part), {{"a", std::string(900'000, 'x')}}}}});
  const std::string copy = Post("read", R"({"place": "UserGameProgressData/9/Data"})",
                                With(site.server.SessionTokenOf("9", INT64_MAX), "9"));
  std::deque<RawClient> lazy;
  for (int i = 0; i < 40; ++i) lazy.emplace_back(site.server.Address(), copy, kCrowd);
  for (int level = 1; level < 5; ++level) EXPECT_EQ(site.SaveOfAnn(level), Done);
  // Ann, who has the same address as the crowd, must also get an answer.
  EXPECT_THAT(
      RawClient(site.server.Address(),
                Post("read", R"({"place": "FBLeaderBoardNew/LeaderBoard/LBTeam", "order": [["TeamScore", "Down"]]})",
                     With(site.server.SessionTokenOf("7", INT64_MAX), "7")),
                kCrowd)
          .Answer(),
      StartsWith("200 "));
  for (const RawClient& client : lazy)
    EXPECT_THAT(client.Answer(), testing::AnyOf(StartsWith("200 "), StartsWith("429 First read")));
}

void FillWhatAllHaveToRead(Site& site) {
  const int64_t now = SignedToken::RealNow();
  Fields lines;
  for (int i = 0; i < 1750; ++i) lines[Concat(now - i)] = "{}";
  const std::string chat = "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/9";
  EXPECT_EQ(site.eve.Commit({.writes = {{WriteKind::Merge, chat, lines}}, .user = "9"}), Refused);

  // Eve's public record appears in everybody's rankings. So rankings leave out its long fields, and cut its other
  // texts.
  const std::string place = "FBLeaderBoardNew/LeaderBoard/LBData";
  const Fields record = {{"ReachLevel", 1000},
                         {"TeamQuestPrefsDatastring", std::string(3000, 'x')},
                         {"TrmScoreRounds", std::string(500, 'x')},
                         {"TeamTrmScoreRounds", std::string(500, 'x')},
                         {"GoogleProfileUrl", std::string(500, 'x')},
                         {"AchievementDataKey", std::string(12'000, 'x')},
                         {"LastUpdateTime", now + 3000}};
  EXPECT_EQ(site.eve.Commit({.writes = {{WriteKind::Merge, place + "/9", record}}, .user = "9"}), Done);
  const DocumentSelection best{.collection = place, .order = {{"ReachLevel", Sorted::Down}}, .limit = 1};
  const Document seen = site.ann.Read(best, "7").documents.at(0);
  EXPECT_EQ(seen.Id(), "9");
  EXPECT_LT(FieldJson::Write(seen.content).ToText().size(), 1000u);
  EXPECT_LT(*seen["LastUpdateTime"].AsInteger(), now + 100);
}

void AnnounceOrFollowTooMuch(Site& site) {
  std::deque<RawClient> crowd;
  const std::string half =
      "POST /documents/commit HTTP/1.1\r\nAuthorization: Bearer x\r\nContent-Length: 4000000\r\n\r\n";
  for (int i = 0; i < 300; ++i) crowd.emplace_back(site.server.Address(), half, kCrowd);
  EXPECT_EQ(site.SaveOfAnn(1), Done);
  EXPECT_THAT(site.Ask("read", R"({"place": "AssetBundle/MapBundle"})"), StartsWith("200 "));

  std::string places;
  for (int i = 0; i < 300; ++i) places += Concat(i > 0 ? ", \"a" : "\"a", i, "\"");
  const std::string question = Concat(R"({"wait": true, "places": [)", places, "]}");
  const std::string cursor = Json::Parse(site.Ask("changes", question).substr(4))["cursor"].Text();
  const std::string waiting = Strings::Replace(question, "]}", Concat(R"(], "cursor": ")", cursor, "\"}"));
  crowd.emplace_back(site.server.Address(),
                     Post("changes", waiting, With(site.server.SessionTokenOf("9", INT64_MAX), "9")), kCrowd);
  const auto askUntil = [&](const char* status) {
    std::string answer;
    for (int tries = 0; tries < 500 && !answer.starts_with(status); ++tries) {
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
      answer = site.Ask("changes", question);
    }
    return answer;
  };
  EXPECT_THAT(askUntil("429 "), StartsWith("429 "));
  EXPECT_THAT(RawClient(site.server.Address(),
                        Post("changes", question, With(site.server.SessionTokenOf("7", INT64_MAX), "7")), kCrowd)
                  .Answer(),
              StartsWith("200 "));
  // The places that this client followed must be free soon after it has gone, and not only when its request would have
  // ended.
  crowd.clear();
  EXPECT_THAT(askUntil("200 "), StartsWith("200 "));
}

void FoundManyTeams(Site& site) {
  const Fields form = {{"TeamName", "Mine"}, {"TeamDESC", "Come!"}, {"TeamType", "Public"}, {"TeamIcon", 3}};
  for (const auto& [team, why] : {std::pair("100", ""), {"101", "member"}}) {
    DeedCall found = TeamDeeds::Create(team, form);
    found.player = "9";
    EXPECT_EQ(site.eve.Perform(found).Why(), why);
  }
  DocumentCommit teams{.user = "9"};
  for (int i = 0; i < 400; ++i)
    teams.writes.push_back(
        {WriteKind::Set, Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", 100 + i), {{"Leader", "9"}}});
  EXPECT_EQ(site.eve.Commit(teams), Refused);
}

void EnterAsAnother(Site& site) {
  HostedDocuments tablet(site.server.ConnectionOf("tablet"));
  const std::string id = tablet.RegisterPlayer(TrialServer::EntryOf("tablet"));
  EXPECT_NE(id, "");
  // Asks for an id again, as if the answer had been lost.
  EXPECT_EQ(tablet.RegisterPlayer(TrialServer::EntryOf("tablet")), id);
  // The server looks up each account in the list. So it refuses a list that names one twice.
  NewPlayer twice = TrialServer::EntryOf("tablet");
  twice.owner["Goolge"] = FieldValue::List({"account of tablet", "account of tablet"});
  EXPECT_EQ(tablet.RegisterPlayer(twice), "");
  EXPECT_EQ(tablet.RegisterPlayer(TrialServer::EntryOf("other")), "");
  NewPlayer leaving = TrialServer::EntryOf("tablet");
  leaving.leaves = "7";
  EXPECT_EQ(tablet.RegisterPlayer(leaving), "");
}

void AskWithAWrongCursor(Site& site) {
  const std::string place = "FBLeaderBoardNew/LeaderBoard/LBTeam";
  for (const std::string& cursor : {std::string("x"), std::string("1 2 3"), std::string("-5"),
                                    std::string("1 9:8:@1-2-3"), std::string(10'000, '1'), std::string(10'000, '@')}) {
    const std::string rest = Concat(R"(", "cursor": ")", cursor, R"(", "seen": ")", cursor, "\"}");
    const std::string order = R"(", "order": [["TeamScore", "Down"]])";
    const std::string news = site.Ask("news", Concat(R"({"place": ")", place, order, rest.substr(1)));
    EXPECT_THAT(news, testing::AllOf(StartsWith("200 "), HasSubstr(R"("whole":true)"))) << cursor.substr(0, 40);
    const std::string changes = site.Ask("changes", Concat(R"({"places": [")", place, "\"]", rest.substr(1)));
    EXPECT_THAT(changes, testing::AllOf(StartsWith("200 "), HasSubstr(R"("all":true)"))) << cursor.substr(0, 40);
  }
}

// After a restore, the database counts versions from an earlier number. A game that has seen later versions must still
// get each change.
void FollowARestoredDatabase(Site& site) {
  const std::string backup = site.folder.Path() / "backup";
  const DocumentSelection copy{"UserGameProgressData/7/Data"};
  const auto run = [&](const std::vector<std::string>& words) { SideProgram(words).ReadAll(); };
  EXPECT_EQ(site.SaveOfAnn(1), Done);
  if (site.postgres) run({TrialPostgres::Program("pg_dump"), site.database, "-f", backup});
  if (!site.postgres) site.server.Kill();
  for (const char* const part : {"", "-wal"}) {
    if (!site.postgres) run({"cp", site.database + part, backup + part});
  }
  if (!site.postgres) site.server.Start();
  for (int level = 2; level < 50; ++level) EXPECT_EQ(site.SaveOfAnn(level), Done);
  const std::string cursor = site.ann.ReadNews(copy, "7", "").cursor;
  site.server.Kill();

  std::optional<TrialPostgres> fresh;
  if (site.postgres) {
    fresh.emplace(false, std::vector<std::string>(), TrialPostgres::Cluster::New);
    run({TrialPostgres::Program("psql"), fresh->Address(), "-q", "-f", backup});
  }
  const TrialServer restored(fresh ? fresh->Address() : backup);
  HostedDocuments ann(restored.ConnectionOf("7"));
  for (int level = 2; level < 80; ++level) {
    const DocumentWrite save{WriteKind::Merge, copy.collection + "/GlobalData", {{"Level", level}}};
    ASSERT_EQ(ann.Commit({.writes = {save}, .user = "7"}), Done);
    const DocumentNews news = ann.ReadNews(copy, "7", cursor);
    ASSERT_EQ(news.fitting.size(), 1u) << level;
    ASSERT_EQ(news.fitting.front()["Level"], level);
  }
}

struct Row {
  const char* name;
  void (*attack)(Site& site);
  std::vector<std::string> words = {};
};

const Row kRows[] = {
    {"GuessAtNewAccounts", GuessAtNewAccounts},
    {"StayAfterAReset", StayAfterAReset},
    {"TakeAPlayerWhole", TakeAPlayerWhole},
    {"AddTheFirstAccountOnHerPhone", AddTheFirstAccountOnHerPhone},
    {"LoseAPasswordInASharedManor", LoseAPasswordInASharedManor},
    {"SaveWhatTakesLong", SaveWhatTakesLong},
    {"ShoutWithoutAPass", ShoutWithoutAPass},
    {"AskForMuchAndReadNothing", AskForMuchAndReadNothing},
    {"FillWhatAllHaveToRead", FillWhatAllHaveToRead},
    {"AnnounceOrFollowTooMuch", AnnounceOrFollowTooMuch},
    {"FoundManyTeams", FoundManyTeams},
    {"EnterAsAnother", EnterAsAnother},
    {"AskWithAWrongCursor", AskWithAWrongCursor},
    {"FollowARestoredDatabase", FollowARestoredDatabase},
};

class HostileServerTest : public testing::TestWithParam<std::tuple<Row, bool>> {};

INSTANTIATE_TEST_SUITE_P(Server, HostileServerTest, testing::Combine(testing::ValuesIn(kRows), testing::Bool()),
                         [](const auto& info) {
                           return std::get<0>(info.param).name +
                                  std::string(std::get<1>(info.param) ? "OnPostgres" : "OnAFile");
                         });

TEST_P(HostileServerTest, NobodyTakesOrSpoilsAnythingWhoTriesTo) {
  const auto& [row, isPostgres] = GetParam();
  Site site(isPostgres, row.words);
  row.attack(site);
}

}  // namespace
