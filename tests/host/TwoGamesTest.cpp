#include <sys/resource.h>

#include <fstream>
#include <thread>

#include "engine/cloud/Cloud.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/ServerAccounts.h"
#include "engine/run/App.h"
#include "engine/run/Workers.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/social/chat/screen/ChatTeamPanel.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "tests/host/FarGames.h"
#include "tests/support/ChildProcess.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"
#include "tools/host/trial/TrialNginx.h"

namespace {

using namespace FarGames;

void FoundAndAsk(Game& game, const std::filesystem::path& mayCrash, const std::filesystem::path& hasCrashed) {
  CreateTeamPanel::THIS->TeamName->SetText("Far Apart");
  CreateTeamPanel::THIS->TeamDescription->SetText("Two machines");
  CreateTeamPanel::THIS->SetChangeTeamIcon(3);
  game.Tap("create/create");
  Teams::ExpectToast(game, "Congratulations, You have created a New team");
  AwaitOther(game, "a greeting", [&] { return game.Shows("Hello from afar"); });
  EXPECT_EQ(game.Text("teamCard/online"), "Online: 2/2");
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

// Measures how long a frame was blocked, for example by the disk or the network.
class FrameWatch {
 public:
  explicit FrameWatch(Game& game) : game(game) {}

  void StepFor(double seconds) {
    const double end = Now(CLOCK_MONOTONIC) + seconds;
    StepUntil([end] { return Now(CLOCK_MONOTONIC) >= end; });
  }

  template <class F>
  void StepUntil(F holds) {
    for (const double limit = Now(CLOCK_MONOTONIC) + 60; !holds(); std::this_thread::sleep_for(kPause)) {
      if (Now(CLOCK_MONOTONIC) > limit) throw DriverFailure("waited in vain for the server");
      const double began = Now(CLOCK_MONOTONIC), worked = Now(CLOCK_THREAD_CPUTIME_ID);
      const long waits = Waits();
      game.Step();
      // If the thread did not wait for anything itself, other programs have kept the processor busy. That doesn't
      // count.
      if (Waits() == waits) continue;
      longest = std::max(longest, Now(CLOCK_MONOTONIC) - began - (Now(CLOCK_THREAD_CPUTIME_ID) - worked));
    }
  }

  double Longest() const { return longest; }

 private:
  static constexpr std::chrono::milliseconds kPause{5};

  static double Now(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
  }
  static long Waits() {
    rusage use{};
    getrusage(RUSAGE_THREAD, &use);
    return use.ru_nvcsw;
  }

  Game& game;
  double longest = 0;
};

// In seconds. The server hangs at least this long, and so would a frame that waits for it. Shorter delays are normal:
// on a busy machine, the disk alone blocks a frame for 50 ms.
constexpr double kShortestHang = 1;

TEST(OneServer, ThatHangsHoldsUpNoFrameAndTakesNothing) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  const auto body = [&](Game& game) {
    // From now on the game uses worker threads, as in a window. Not earlier: on the way here the test lets game time
    // pass so fast that the server's answers would come too late.
    const_cast<::Setup&>(App::Current()->GetSetup()).workers = true;
    const auto coins = [&] { return game.Prefs().GetInt(DBKeys::CoinStorage); };
    FrameWatch frames(game);
    CreateTeamPanel::THIS->TeamName->SetText("Far Apart");
    CreateTeamPanel::THIS->TeamDescription->SetText("Two machines");
    CreateTeamPanel::THIS->SetChangeTeamIcon(3);
    server.Hang();
    CreateTeamPanel::THIS->CreateBtnClick();
    frames.StepFor(1.5);
    EXPECT_EQ(coins(), Social::kCoins);
    EXPECT_TRUE(CurrentUser::User()->TeamID.empty());
    server.GoOn();
    frames.StepUntil([&] { return game.Find("write") != nullptr; });
    EXPECT_EQ(coins(), 0);

    ChatTeamPanel& chat = *ChatTeamPanel::THIS;
    frames.StepFor(1);
    server.Hang();
    chat.SendMessageBtnClick("Anybody?");
    chat.SendMessageBtnClick("Anybody?");
    frames.StepFor(1.5);
    EXPECT_FALSE(game.Shows("Anybody?"));
    server.GoOn();
    frames.StepUntil([&] { return game.Shows("Anybody?"); });
    server.Hang();
    chat.AskHeartBtnClick();
    frames.StepFor(kShortestHang);
    EXPECT_FALSE(game.Prefs().Has(ChatTeamPanel::kAskTimeKey));
    server.GoOn();
    frames.StepUntil([&] { return game.Prefs().Has(ChatTeamPanel::kAskTimeKey); });
    EXPECT_LT(frames.Longest(), kShortestHang / 2);

    // A server that hangs must not delay the end of the game either.
    server.Hang();
    for (const char* const text : {"Good", "night"}) Documents::At("GlobalChatDataBase/x").Merge({{text, 1}});
    Workers::Run([pass = Cloud::GetAccounts()->SessionTokenSource()] { pass(true); });
    frames.StepFor(0.2);
    std::ofstream(folder.Path() / "end") << std::chrono::steady_clock::now().time_since_epoch().count();
  };
  PlayAgainst(server.Address(), 0, body);
  int64_t end = 0;
  std::ifstream(folder.Path() / "end") >> end;
  EXPECT_LT((std::chrono::steady_clock::now().time_since_epoch().count() - end) / 1e9, 3);
}

TEST(TwoServers, BehindNginxOneFoundsATeamTheOtherJoinsAndAfterACrashOfAllTheyChatOnAndGiveALife) {
  TrialPostgres postgres;
  const TrialServer first(postgres.Address());
  TrialServer second(postgres.Address());
  const TrialNginx nginx({first.Address(), second.Address()});
  const TempFolder signs;
  const auto mayCrash = signs.Path() / "may crash";
  const auto hasCrashed = signs.Path() / "has crashed";
  ChildProcess founder(
      [&] { return PlayAgainst(nginx.Address(), 0, [&](Game& game) { FoundAndAsk(game, mayCrash, hasCrashed); }); });
  ChildProcess joiner([&] { return PlayAgainst(nginx.Address(), 1, JoinAndHelp); });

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
    GameSteps::GoHome(game);
    SignIn::As(game, person);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), id);
    EXPECT_EQ(game.Prefs().GetInt("Level"), level);
  };

  const PlayOptions phone = on("phone", 12);
  Play(phone, [&](Game& game) { expectSignIn(game, 0, "1", 12); });
  const PlayOptions tablet = on("tablet", 3);
  Play(tablet, [&](Game& game) { expectSignIn(game, 0, "1", 12); });
  const TempFolder signs;
  const auto isPhoneHome = signs.Path() / "home";
  ChildProcess openTablet([&] {
    Play(tablet, [&](Game& game) {
      GameSteps::GoHome(game);
      AwaitOther(game, "the phone", [&] { return exists(isPhoneHome); });
      game.Advance(20);
      // Keep the tablet offline until the player is deleted, so that the server refuses its next request. A game in a
      // test reads more often than one in a window. So the tablet would otherwise read during the deletion, while the
      // server still lets it in.
      FakeCloud::Current().GoOffline();
      std::filesystem::remove(isPhoneHome);
      AwaitOther(game, "the deletion", [&] { return count(record) == 0; });
      game.Advance(1);
      FakeCloud::Current().GoOnline();
      game.Until("he reads of it", [&] { return game.Shows(Terms::Get("account.deleted")); }, 10);
    });
    return int(testing::Test::HasFailure());
  });
  Play(on("a stranger's", 3), [&](Game& game) { expectSignIn(game, 1, "2", 3); });
  EXPECT_EQ(count(copy), 7u);
  EXPECT_EQ(count(record), 1u);
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    std::filesystem::create_directory(isPhoneHome);
    AwaitOther(game, "the tablet to lie still", [&] { return !exists(isPhoneHome); });
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/delete");
    game.Tap("DataDeletePopup/delete");
    game.Tap("DataDeleteConfirmPanel/confirm");
    SignIn::AwaitRestart(game);
    EXPECT_EQ(count(copy) + count(record), 0u);
    expectSignIn(game, 0, "3", 1);

    // Another person signs in on this phone with a new account. They first share the manor, then leave it and get a
    // player of their own.
    MyLoginManager::Instance->Sign_OutFromGoogle({});
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    SignIn::Begin(game, 2);
    game.UntilPopup("ShareManorQuestion");
    game.Tap("ShareManorQuestion/together");
    game.Until("the other one is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 90);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "3");
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    game.Open("DataDeleteConfirmPanel");
    game.Tap("DataDeleteConfirmPanel/apart");
    SignIn::AwaitRestart(game);
    game.Until("he is signed in again", [] { return MyLoginManager::IsLoggedIn(); }, 90);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "4");
  });
  EXPECT_EQ(openTablet.Wait(), 0);
  Play(tablet, [&](Game& game) {
    game.Begin();
    game.UntilPopup("SaveTroublePopup", 60);
    EXPECT_TRUE(game.Shows(Terms::Get("account.deleted")));
    game.Tap("SaveTroublePopup/close");
    SignIn::AwaitRestart(game);
    expectSignIn(game, 0, "3", 1);
    EXPECT_EQ(count(copy), 0u);
  });
}

// The file with the device's secrets can be deleted, or cut off by a power failure.
TEST(OneServer, WhoHasLostHisSecretsSignsInAnewAndPlaysOn) {
  const TrialPostgres postgres;
  const TrialServer server(postgres.Address());
  const DataFolder data = Player().Level(12).With("NotificationAllowedLevel", 99);
  const std::filesystem::path secrets = data.Path() / "cloud/servers.json";
  const auto play = [&](const std::function<void(Game&)>& body) {
    Play({.data = data,
          .device = {.id = ServerAccounts::DeviceIdIn(data.Path())},
          .adjust = ConnectTo(server.Address())},
         [&](Game& game) {
           GameSteps::GoHome(game);
           body(game);
         });
  };
  const auto signOut = [](Game& game) {
    MyLoginManager::Instance->Sign_OutFromGoogle({});
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
  };
  const auto expectSignIn = [](Game& game, int person, const char* id) {
    SignIn::As(game, person);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), id);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 12);
  };
  play([&](Game& game) { expectSignIn(game, 0, "1"); });
  std::filesystem::resize_file(secrets, 30);
  play([&](Game& game) {
    signOut(game);
    expectSignIn(game, 0, "1");
    signOut(game);
  });
  // The player has forgotten the password too, and makes another account.
  std::filesystem::remove(secrets);
  play([&](Game& game) { expectSignIn(game, 1, "2"); });
}

}  // namespace
