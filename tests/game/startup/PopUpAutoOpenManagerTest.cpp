#include "game/startup/home/PopUpAutoOpenManager.h"

#include "engine/device/Permissions.h"
#include "engine/device/StandIns.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/SessionStartPort.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tests/game/shell/popups/Stage.h"

using testing::ElementsAre;

namespace {

PopUpAutoOpenManager& AddManager() {
  GameObject::Create("line").Add<Turns>();
  return GameObject::Create("list").Add<PopUpAutoOpenManager>();
}

// Fills the list of popups that open by themselves. "A" and "C" are rewards; "A" is added only once. "B" is an event,
// which is added only if `wasInvited` is false. After "B", the rest of the list waits for the next visit to the main
// screen.
struct Entries : Tracked, SessionStartPort {
  Entries() { StandIn(this); }

  void AddEvents() override {
    const auto open = [this] {
      wasInvited = true;
      PopupManager::Instance->Show("B");
    };
    if (!wasInvited) PopUpAutoOpenManager::Instance->InsertInQueue({"Event", open});
  }
  void AddRewards() override {
    if (std::exchange(hasRewards, false)) PopUpAutoOpenManager::Instance->InsertInQueue({"A"});
    PopUpAutoOpenManager::Instance->InsertInQueue({"C"});
    PopUpAutoOpenManager::Instance->InsertInQueue({"C"});
  }

  bool wasInvited = true;
  bool hasRewards = true;
};

// Closes one popup after the other, and returns their names.
std::vector<std::string> Drain(Game& game, PopupManager& popups) {
  std::vector<std::string> seen;
  game.Step();
  for (; popups.IsAnyPopupOpen(); game.Advance(0.3)) {
    seen.push_back(popups.CurrentPopup()->Data.Name);
    popups.HideActivePopup();
  }
  return seen;
}

TEST(SessionStart, BlocksInputUntilTheListOpensOneAfterTheOther) {
  const auto body = [](Game& game, PopupManager& popups) {
    AddManager();
    const Entries entries;
    int ends = 0;
    PopUpAutoOpenManager::onListEnded.Add(Forever(), [&] { ++ends; });
    game.Step();
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    game.Advance(1.4);
    EXPECT_TRUE(Input::IsBlocked());
    game.Until("a window has opened", [&] { return !Input::IsBlocked(); });
    EXPECT_TRUE(popups.IsAnyPopupOpen()) << "before anything can be pressed";
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "C"));
    EXPECT_EQ(ends, 1);
    PopUpAutoOpenManager::Instance->CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre("C"));
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, WhatAnEventCutsOffComesFirstAtTheNextHomecoming) {
  for (const bool isStopped : {false, true}) {
    const auto body = [&](Game& game, PopupManager& popups) {
      PopUpAutoOpenManager* list = &AddManager();
      Entries entries;
      entries.wasInvited = false;
      game.Step();
      list->CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre("B"));
      // The player does something else on the main screen, or leaves it for a level.
      isStopped ? list->StopAutoOpen() : list->Object().Destroy();
      if (!isStopped) list = &AddManager();
      game.Step();
      entries.wasInvited = false;
      list->CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre("A", "C", "B"));
      list->CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre("C"));
    };
    OnStage(body, Player().Level(3));
  }
}

TEST(SessionStart, WhatOpensDependsOnLevelAndUpdate) {
  const struct {
    int level;
    UpdateAction update;
    std::vector<std::string> popups;
  } cases[] = {{1, UpdateAction::NoActionNeeded, {}},
               {2, UpdateAction::UpdateAvalible, {"B"}},
               {3, UpdateAction::UpdateAvalible, {"A", "C"}},
               {4, UpdateAction::UpdateAvalible, {"UpdateVersionPopup"}}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.level);
    const auto body = [&](Game& game, PopupManager& popups) {
      AddManager();
      Entries entries;
      entries.wasInvited = expected.level > 2;
      UpdateAppManager::updateActionPending = expected.update;
      game.Step();
      Signals::Process().Fire(MainSceneLoaderCompleteSignal());
      game.Advance(2);
      EXPECT_EQ(Drain(game, popups), expected.popups);
    };
    OnStage(body, Player().Level(expected.level));
  }
}

struct StoryOnScreen : Tracked, CutscenePort {
  StoryOnScreen() { StandIn(this); }
  bool IsAnyCutsceneRunning() const override { return isRunning; }

  bool isRunning = true;
};

TEST(SessionStart, NeitherCoversASceneNorClosesWhatTheStoryOpensAfterIt) {
  const auto body = [](Game& game, PopupManager& popups) {
    StoryOnScreen story;
    AddManager();
    const Entries entries;
    game.Step();
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    game.Advance(5);
    EXPECT_FALSE(Input::IsBlocked()) << "a scene wants to be pressed on";
    story.isRunning = false;
    game.Advance(0.2);
    story.isRunning = true;
    game.Advance(3);
    EXPECT_FALSE(popups.IsAnyPopupOpen());

    story.isRunning = false;
    game.Advance(0.2);
    EXPECT_TRUE(Input::IsBlocked());
    popups.Show("B");
    game.Advance(3);
    EXPECT_THAT(Drain(game, popups), ElementsAre("B", "A", "C"));
  };
  OnStage(body, Player().Level(3));
}

// Starts the game and closes all popups that open by themselves with the back key. Returns their names.
std::vector<std::string> CloseWhatComes(Game& game) {
  GameSteps::PassStartScreen(game);
  std::vector<std::string> seen;
  for (double quiet = 0; quiet < 5; quiet += 0.5, game.Advance(0.5)) {
    const std::vector<std::string> open = GameSteps::OpenPopups();
    if (open.empty()) continue;
    seen.push_back(open.back());
    game.Back();
    quiet = 0;
  }
  return seen;
}

// Presses "Play" again and again, from the first moment on. Returns the names of the popups that open, up to the
// level's window.
std::vector<std::string> PressPlayAtOnce(Game& game) {
  game.Until("the button is there", [&] { return game.Find("bottom/play") != nullptr; });
  const Vec2 play = game.PointOf("bottom/play");
  for (int press = 0; press < 100 && GameSteps::OpenPopups().empty(); ++press) game.TapAt(play);
  std::vector<std::string> seen;
  for (int closed = 0; closed < 12 && !GameSteps::OpenPopups().empty(); ++closed) {
    seen.push_back(GameSteps::OpenPopups().back());
    if (seen.back() == "LevelEnterPopup") break;
    game.Back();
    while (PopupManager::Instance->IsAnyPopupOpen() && GameSteps::OpenPopups().empty()) game.Step();
    for (int press = 0; press < 3 && GameSteps::OpenPopups().empty(); ++press) game.TapAt(play);
  }
  return seen;
}

TEST(SessionStart, SkippedPopupsOpenOnLaterReturnsHome) {
  Play({.data = Player().Level(60)}, [](Game& game) {
    // On this day the car race and blast fever begin, and the daily gift is waiting.
    game.SetUtc({2027, 3, 1, 9, 0, 0, DateTime::Kind::Utc});
    GameSteps::SkipEventDelays();
    GameSteps::PassStartScreen(game);
    std::vector<std::vector<std::string>> homecomings;
    for (int level = 0; level < 5; ++level) {
      homecomings.push_back(PressPlayAtOnce(game));
      ASSERT_FALSE(homecomings.back().empty()) << game.Describe();
      EXPECT_EQ(homecomings.back().back(), "LevelEnterPopup") << "he gets to his level";
      LoadingManager::Instance->LoadMatch3Scene();
      game.UntilScene("Match3Scene", 30);
      game.Until("the curtain is open", [] { return !LoadingManager::Instance->IsLoading(); });
      ++GlobalVariable::CurrentSessionLevelChange;
      LoadingManager::Instance->LoadMainScene();
      game.Until("he is home", [] {
        return !LoadingManager::Instance->IsLoading() && Scenes::FindOne<MainSceneLoader>() &&
               Scenes::FindOne<MainSceneLoader>()->HasStartedSession();
      });
    }
    std::string all;
    for (const auto& windows : homecomings) all += Strings::Join(windows, " ") + "\n";
    for (const char* const window :
         {"CarRaceInfoPopup", "BlastFeverInfoPopUp", "DailyRewardInitilizer", "JackpotSpinerPopUp"}) {
      EXPECT_THAT(all, testing::HasSubstr(window));
    }
    EXPECT_EQ(homecomings[0].front(), "CarRaceInfoPopup") << all;
    EXPECT_EQ(homecomings[1].front(), "DailyRewardInitilizer") << all;
  });
}

TEST(SessionStart, TheRatingOpensAfterAWonLevel) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameTimeRecord::TimeSinceStart = 10 * 60;
    RateUs::IsLevelCompleted = true;
    PopUpAutoOpenManager::Instance->CheckAuto();
    game.UntilPopup("RateUs");
  });
}

TEST(SessionStart, ARatingThatHadToWaitIsNotAskedForAfterALostLevel) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameTimeRecord::TimeSinceStart = 10 * 60;
    struct : Tracked {
    } event;
    // As after an event's window, the rest of the list waits until the player returns to the main screen.
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(
        &event, [] { PopUpAutoOpenManager::Instance->InsertInQueue({"Event", [] {}}); });
    RateUs::IsLevelCompleted = true;
    PopUpAutoOpenManager::Instance->CheckAuto();
    PopUpAutoOpenManager::IsLevelFailed = true;
    PopUpAutoOpenManager::Instance->CheckAuto();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("RateUs"));
  });
}

TEST(SessionStart, AnUpdateIsRewardedOnce) {
  PlayOptions options{.data = Player().Level(12).Coins(0).With("IOS_TransparencyAsked", 1).With("lastUpdateVersion", 1),
                      .device = {.platform = Platform::IOS, .appVersion = "1.2.4"}};
  // Without a network, an iPhone's clock isn't trusted and nothing can be claimed. But only "Claim" closes the window.
  options.device.reachability = Reachability::None;
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("NoInternetPopUp");
    game.Advance(1);
    game.Back();
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("UpdateClaimPopup"));
  });
  options.device.reachability = Reachability::Wifi;
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("UpdateClaimPopup");
    EXPECT_EQ(game.Text("coins/amount"), Concat(Prizes::CoinsIn("templates/Popups/UpdateClaimPopup.json")));
    game.Tap("claim");
    game.UntilPopup("RibbonRewardScreen");
    game.Kill();
  });
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("UpdateClaimPopup"));
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Prizes::CoinsIn("templates/Popups/UpdateClaimPopup.json"));
  });
}

TEST(SessionStart, TheReminderOfAGiftBringsItOnceAndUntilItIsClaimed) {
  PlayOptions options{.data = Player().Level(6).Coins(0), .device = {.systemText = "Android OS 12 / API-31"}};
  Play(options, [](Game& game) { GameSteps::GoHome(game); });
  options.after = 25 * 3600;
  options.adjust = [](::Setup& setup) { setup.services.openedByNotification = 1; };
  Play(options, [](Game& game) {
    game.UntilScene("PreLoader");
    game.Step(2);
    game.Kill();
  });
  options.after = 60;
  options.adjust = {};
  Play(options, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("FreeCoinFromNotification");
    game.Advance(1);
    game.Tap("FreeCoinFromNotification/claim");
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Prizes::CoinsIn("templates/Popups/FreeCoinFromNotification.json"));
    game.Advance(2);
    game.Tap("RibbonRewardScreen/done");
    game.Advance(3);
    PopUpAutoOpenManager::Instance->CheckAuto();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("FreeCoinFromNotification"));
    // The next reminder comes while the player is still on the same main screen.
    StandIns::AnswerNext("Permissions.Request", "allow");
    Permissions::Current().Request(Permission::Notifications);
    game.Advance(1);
    game.Background(25 * 3600);
    game.UntilShows("A gift is waiting");
    game.TapText("A gift is waiting");
    game.UntilPopup("FreeCoinFromNotification");
    // The player leaves the gift there, and presses the next day's reminder too.
    game.Background(25 * 3600);
    game.UntilShows("A gift is waiting");
    game.TapText("A gift is waiting");
    game.Advance(1);
    game.Tap("FreeCoinFromNotification/claim");
    game.UntilPopup("RibbonRewardScreen");
    game.Advance(2);
    game.Tap("RibbonRewardScreen/done");
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("FreeCoinFromNotification")) << "there is one gift a day";
  });
}

TEST(SessionStart, PopupPromisedByAReminderOpensFirst) {
  using enum LocalNotificationID;
  constexpr std::pair<LocalNotificationID, const char*> kPromises[] = {{After_Day2_Free_Spin, "JackpotSpinerPopUp"},
                                                                       {After_Day2_New_Event, "CarRaceInfoPopup"},
                                                                       {After_Day7_Special_Offer, "StarterPacksPanel"},
                                                                       {After_Day14_New_Truck, "TasksPopup"}};
  for (const auto& [reminder, promised] : kPromises) {
    SCOPED_TRACE(EnumName(reminder));
    PlayOptions options{.data = Player().Level(60), .device = {.systemText = "Android OS 12 / API-31"}};
    Play(options, [&](Game& game) {
      game.SetUtc({2027, 3, 1, 9, 0, 0, DateTime::Kind::Utc});
      GameSteps::SkipEventDelays();
      GameSteps::GoHome(game);
      LocalNotificationManager::Instance->AssignNotification(reminder, Clock::Utc().AddHours(23), true);
      game.Step();
      game.Kill();
    });
    options.after = 24 * 3600;
    options.adjust = [=](::Setup& setup) { setup.services.openedByNotification = int(reminder); };
    Play(options, [&](Game& game) {
      const std::vector<std::string> windows = CloseWhatComes(game);
      ASSERT_FALSE(windows.empty());
      EXPECT_EQ(windows.front(), promised);
      EXPECT_EQ(std::ranges::count(windows, promised), 1);
      if (reminder == After_Day7_Special_Offer) EXPECT_GT(windows.size(), 1u) << "an offer holds up nothing";
    });
  }
}

TEST(SessionStart, CountsEveryOpeningAndEveryDayOnce) {
  OnStage([](Game& game, PopupManager&) {
    for (const double hours : {0., 0., 24.}) {
      game.Background(hours * 3600);
      PopUpAutoOpenManager& list = AddManager();
      AddManager();
      list.Object().Destroy();
    }
    EXPECT_EQ(PopUpAutoOpenManager::GetTotalSessionCount(), 3);
    EXPECT_EQ(PopUpAutoOpenManager::GetTotalGameOpenedDayCount(), 2);
  });
}

}  // namespace
