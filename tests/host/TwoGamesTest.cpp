#include <thread>

#include "engine/cloud/SignedToken.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "tests/game/social/teams/Teams.h"
#include "tests/support/ChildProcess.h"
#include "tools/driver/SignIn.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

// The other game goes by the wall clock, and game time costs none of that.
void AwaitOther(Game& game, const std::string& what, const std::function<bool()>& holds) {
  const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(120);
  while (!holds()) {
    if (std::chrono::steady_clock::now() > limit) throw DriverFailure("waited in vain for " + what);
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    game.Advance(0.1);
  }
}

auto ConnectTo(const std::string& server) {
  return [server](Setup& setup) {
    setup.cloud.server = server;
    setup.startUtc = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
  };
}

int PlayAgainst(const std::string& server, int person, const std::function<void(Game&)>& body) {
  const DataFolder data = Player().Level(Social::kLevel).Coins(Social::kCoins);
  Play({.data = data,
        .seed = uint64_t(person + 1),
        .device = {.id = Concat("phone ", person)},
        .adjust = ConnectTo(server)},
       [&](Game& game) {
         LevelRoad::GoHome(game);
         SignIn::As(game, person);
         EXPECT_TRUE(Village::LoadAll(game));
         Social::OpenCommunity(game);
         body(game);
       });
  return int(testing::Test::HasFailure());
}

void FoundAndAsk(Game& game, const std::filesystem::path& mayCrash, const std::filesystem::path& hasCrashed) {
  CreateTeamPanel::THIS->TeamName->SetText("Far Apart");
  CreateTeamPanel::THIS->TeamDescription->SetText("Two machines");
  CreateTeamPanel::THIS->SetChangeTeamIcon(3);
  game.Tap("create");
  Teams::ExpectToast(game, "Congratulations, You have created a New team");
  AwaitOther(game, "a greeting", [&] { return game.Shows("Hello from afar"); });
  std::filesystem::create_directory(mayCrash);
  AwaitOther(game, "the crash", [&] { return exists(hasCrashed); });

  game.Prefs().Set(DBKeys::LifeStorage, 2);
  game.Tap("ask");
  AwaitOther(game, "a life", [&] { return Scenes::Find("post/badge") != nullptr; });
  Chat::Write(game, "Thank you");
  game.Back();
  game.Tap("post");
  game.Tap("accept");
  game.Advance(1);
  EXPECT_EQ(game.Prefs().GetInt(DBKeys::LifeStorage), 3);
}

void JoinAndHelp(Game& game) {
  AwaitOther(game, "the team", [&] {
    return std::ranges::count(AllTeams::GetJoinableTeams(0), "Far Apart",
                              [](const TeamPtr& team) { return team->TeamName; }) > 0;
  });
  game.Tap("findTab");
  game.Tap("keyword");
  game.Type("far apart\n");
  game.Tap("view");
  game.Tap("join");
  Teams::ExpectToast(game, "You Joined the Team");
  Chat::Write(game, "Hello from afar");
  AwaitOther(game, "a request", [&] { return game.Find("help") != nullptr; });
  game.Tap("help");
  AwaitOther(game, "thanks", [&] { return game.Shows("Thank you"); });
  EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), Social::kCoins + 5);
}

TEST(TwoServers, OneFoundsATeamTheOtherJoinsAndAfterACrashOfAllTheyChatOnAndGiveALife) {
  TrialPostgres postgres;
  TrialServer first(postgres.Address());
  TrialServer second(postgres.Address());
  const TempFolder signs;
  const auto mayCrash = signs.Path() / "may crash";
  const auto hasCrashed = signs.Path() / "has crashed";
  ChildProcess founder(
      [&] { return PlayAgainst(first.Address(), 0, [&](Game& game) { FoundAndAsk(game, mayCrash, hasCrashed); }); });
  ChildProcess joiner([&] { return PlayAgainst(second.Address(), 1, JoinAndHelp); });

  for (int wait = 0; wait < 6000 && !exists(mayCrash); ++wait)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  second.Kill();
  postgres.Crash();
  postgres.Start();
  second.Start();
  std::filesystem::create_directory(hasCrashed);
  EXPECT_EQ(founder.Wait(), 0);
  EXPECT_EQ(joiner.Wait(), 0);
}

TEST(OneServer, AnAccountFollowsItsPlayerToASecondDeviceAndCanBeDeletedFromTheFirst) {
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  PostgresDocuments database(postgres.Address(), {});
  const auto count = [&](const DocumentSelection& place) { return database.Read(place, {}).documents.size(); };
  const DocumentSelection copy{"UserGameProgressData/1/Data"};
  const DocumentSelection record = DocumentSelection::Of("FBLeaderBoardNew/LeaderBoard/LBData/1");
  const auto on = [&](const char* device, int level) {
    return PlayOptions{.data = Player().Level(level).With("NotificationAllowedLevel", 99),
                       .device = {.id = device},
                       .adjust = ConnectTo(server.Address())};
  };
  const auto expectSignIn = [](Game& game, int person, const char* id, int level) {
    Manor::GoHome(game);
    SignIn::As(game, person);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), id);
    EXPECT_EQ(game.Prefs().GetInt("Level"), level);
  };

  const PlayOptions phone = on("phone", 12);
  Play(phone, [&](Game& game) { expectSignIn(game, 0, "1", 12); });
  Play(on("tablet", 3), [&](Game& game) { expectSignIn(game, 0, "1", 12); });
  Play(on("a stranger's", 3), [&](Game& game) { expectSignIn(game, 1, "2", 3); });
  EXPECT_EQ(count(copy), 7u);
  EXPECT_EQ(count(record), 1u);
  Play(phone, [&](Game& game) {
    Manor::GoHome(game);
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/delete");
    game.Tap("DataDeletePopup/delete");
    game.Tap("DataDeleteConfirmPanel/confirm");
    SignIn::AwaitRestart(game);
    EXPECT_EQ(count(copy) + count(record), 0u);
    expectSignIn(game, 0, "1", 1);
  });
}

}  // namespace
