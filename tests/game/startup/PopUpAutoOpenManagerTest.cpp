#include "game/startup/home/PopUpAutoOpenManager.h"

#include "engine/device/Permissions.h"
#include "engine/device/StandIns.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/ports/CutscenePort.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/shell/turns/Greeting.h"
#include "game/shell/turns/Turns.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tests/game/shell/popups/Stage.h"

using testing::ElementsAre;

namespace {

using enum Greeting::Rank;

Greetings::Row Row(std::string window, Greeting::Rank rank, Greeting::Every every = Greeting::Every::Homecoming) {
  return Greetings::Row({.window = std::move(window), .rank = rank, .every = every, .isDue = [] { return true; }});
}

PopUpAutoOpenManager& AddManager() {
  GameObject::Create("line").Add<Turns>();
  return GameObject::Create("list").Add<PopUpAutoOpenManager>();
}

// Closes one popup after the other.
std::vector<std::string> Drain(Game& game, PopupManager& popups) {
  std::vector<std::string> seen;
  game.Step();
  for (; popups.IsAnyPopupOpen(); game.Advance(0.3)) {
    seen.push_back(popups.CurrentPopup()->Data.Name);
    popups.HideActivePopup();
  }
  return seen;
}

TEST(SessionStart, BlocksInputThenGreetsByRankAndAsksForOneThing) {
  const auto body = [](Game& game, PopupManager& popups) {
    AddManager();
    Row("Low", Invitation);
    Row("High", Invitation);
    Row("B", Offer);
    Row("C", News);
    Row("A", Gift, Greeting::Every::Session);
    int ends = 0;
    PopUpAutoOpenManager::onListEnded.Add(Forever(), [&] { ++ends; });
    game.Step();
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    game.Advance(1.4);
    EXPECT_TRUE(Input::IsBlocked());
    game.Advance(0.5);
    EXPECT_FALSE(Input::IsBlocked());
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "C", "High"));
    EXPECT_EQ(ends, 1);
    PopUpAutoOpenManager::Instance->CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre("C", "High"));
  };
  OnStage(body, Player().Level(3));
}

Routine RevealSomething() {
  const Turn turn = Turns::Join(TurnOf::NewFeature);
  if (co_await turn.Comes()) co_await Seconds(1);
}

TEST(SessionStart, AGiftComesBeforeWhatIsNewAtHomeAndAnInvitationAfterIt) {
  const auto body = [](Game& game, PopupManager& popups) {
    AddManager();
    Row("A", Gift, Greeting::Every::Session);
    Row("B", Invitation);
    game.Step();
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    RunFor(Forever(), RevealSomething());
    game.Advance(2);
    EXPECT_THAT(Manor::OpenPopups(), ElementsAre("A"));
    EXPECT_FALSE(Turns::IsSpeaking(TurnOf::NewFeature));
    popups.HideActivePopup();
    game.Advance(0.5);
    EXPECT_THAT(Manor::OpenPopups(), ElementsAre());
    EXPECT_TRUE(Turns::IsSpeaking(TurnOf::NewFeature));
    game.Advance(1);
    EXPECT_THAT(Manor::OpenPopups(), ElementsAre("B"));
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, WhatThePlayerHasNotSeenWaitsForHisNextHomecoming) {
  const auto body = [](Game& game, PopupManager& popups) {
    PopUpAutoOpenManager& list = AddManager();
    for (const char* const window : {"A", "B", "C"}) Row(window, Gift, Greeting::Every::Session);
    game.Step();
    for (const char* const window : {"A", "B", "C"}) {
      list.CheckAuto();
      game.Advance(0.3);
      EXPECT_EQ(Manor::OpenPopups(), std::vector<std::string>{window});
      // He goes on to something else from here.
      list.StopAutoOpen();
      EXPECT_THAT(Drain(game, popups), ElementsAre(window));
    }
    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre());
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, TheDaysGreetingComesAgainOnTheNextDayOfAGameThatWasNeverEnded) {
  const auto body = [](Game& game, PopupManager& popups) {
    PopUpAutoOpenManager& list = AddManager();
    Row("A", Gift, Greeting::Every::Day);
    game.Step();
    for (const int day : {1, 2, 3}) {
      SCOPED_TRACE(day);
      list.CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre("A"));
      list.CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre());
      game.Background(24 * 3600);
    }
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, WhatOpensDependsOnLevelAndUpdate) {
  using enum UpdateAction;
  const struct {
    int level;
    UpdateAction update;
    std::vector<std::string> popups;
  } cases[] = {
      {1, NoActionNeeded, {}},
      {2, UpdateAvalible, {}},
      {3, NoActionNeeded, {"A"}},
      {3, UpdateAvalible, {"A"}},
      {3, UpdateRewardClaimAvalible, {"UpdateClaimPopup"}},
      {4, UpdateAvalible, {"UpdateVersionPopup"}},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.level);
    const auto body = [&](Game& game, PopupManager&) {
      AddManager();
      Row("A", Gift);
      UpdateAppManager::updateActionPending = expected.update;
      if (expected.update == UpdateRewardClaimAvalible) game.Prefs().Set("lastUpdateVersion", 1);
      game.Step();
      Signals::Process().Fire(MainSceneLoaderCompleteSignal());
      game.Advance(2);
      EXPECT_EQ(Manor::OpenPopups(), expected.popups);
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
    PopUpAutoOpenManager& list = AddManager();
    Row("B", Gift);
    game.Step();
    list.CheckAuto();
    game.Advance(5);
    story.isRunning = false;
    game.Advance(0.2);
    story.isRunning = true;
    game.Advance(3);
    EXPECT_FALSE(popups.IsAnyPopupOpen());

    story.isRunning = false;
    game.Advance(0.2);
    popups.Show("A");
    game.Advance(3);
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "B"));
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, TheDaysGiftComesBeforeAnInvitation) {
  Play({.data = Player().Level(40)}, [](Game& game) {
    game.SetUtc({2027, 3, 2, 9, 0, 0, DateTime::Kind::Utc});
    Manor::SkipEventDelays();
    Manor::PassStartScreen(game);
    game.UntilPopup("DailyRewardInitilizer");
    for (int windows = 0; windows < 5 && !game.IsPopupOpen("CarRaceInfoPopup"); ++windows) {
      game.Back();
      game.Advance(1);
    }
    EXPECT_TRUE(game.IsPopupOpen("CarRaceInfoPopup"));
  });
}

// Those that come by themselves, each closed by the back key.
std::vector<std::string> CloseWhatComes(Game& game) {
  Manor::PassStartScreen(game);
  std::vector<std::string> seen;
  for (double quiet = 0; quiet < 5; quiet += 0.5, game.Advance(0.5)) {
    const std::vector<std::string> open = Manor::OpenPopups();
    if (open.empty()) continue;
    seen.push_back(open.back());
    game.Back();
    quiet = 0;
  }
  return seen;
}

TEST(SessionStart, WhatHeHasClosedStaysClosedForThatDayAlsoAfterAKill) {
  const DataFolder data = Player().Level(60).Coins(0);
  Play({.data = data}, [](Game& game) {
    game.SetUtc({2027, 3, 2, 7, 0, 0, DateTime::Kind::Utc});
    Manor::SkipEventDelays();
    Manor::GoHome(game);
    Greetings::Forget();
    game.Step();
    game.Kill();
  });
  constexpr char kClosed[] = "ClosedInThisTest";
  constexpr int kStarts = 4;
  for (int start = 0; start < kStarts; ++start) {
    Play({.data = data, .after = 1800}, [&](Game& game) {
      std::string closed = game.Prefs().GetText(kClosed);
      for (const std::string& window : CloseWhatComes(game)) {
        EXPECT_THAT(closed, testing::Not(testing::HasSubstr(window))) << "again at start " << start;
        closed += window + " ";
      }
      game.Prefs().Set(kClosed, closed);
      game.Step();
      if (start < kStarts - 1) game.Kill();
      for (const char* const gift : {"DailyRewardInitilizer", "JackpotSpinerPopUp"})
        EXPECT_THAT(closed, testing::HasSubstr(gift));
    });
  }
}

TEST(SessionStart, AfterALevelAPressNeedNotWaitForTheEarnings) {
  for (const bool afterLevel : {false, true}) {
    Play({.data = Player().Level(6)}, [&](Game& game) {
      GlobalVariable::CurrentSessionLevelChange = afterLevel;
      Manor::GoHome(game);
      game.Advance(0.3);
      ASSERT_TRUE(Input::IsBlocked());
      game.TapAt(game.PointOf("bottom/play"));
      game.Advance(0.5);
      EXPECT_EQ(game.IsPopupOpen("LevelEnterPopup"), afterLevel);
      // What the list had to say waits for the next homecoming.
      game.Advance(4);
      EXPECT_EQ(Manor::OpenPopups() == std::vector<std::string>{"LevelEnterPopup"}, afterLevel);
    });
  }
}

TEST(SessionStart, AnUpdateIsRewardedOnce) {
  PlayOptions options{.data = Player().Level(12).Coins(0).With("IOS_TransparencyAsked", 1).With("lastUpdateVersion", 1),
                      .device = {.platform = Platform::IOS, .appVersion = "1.2.4"}};
  Play(options, [](Game& game) {
    Manor::GoHome(game);
    game.UntilPopup("UpdateClaimPopup");
    EXPECT_EQ(game.Text("coins/amount"), Concat(Prizes::CoinsIn("templates/Popups/UpdateClaimPopup.json")));
    game.Tap("claim");
    game.UntilPopup("RibbonRewardScreen");
    game.Kill();
  });
  Play(options, [](Game& game) {
    Manor::GoHome(game);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("UpdateClaimPopup"));
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), Prizes::CoinsIn("templates/Popups/UpdateClaimPopup.json"));
  });
}

TEST(SessionStart, TheReminderOfAGiftBringsItOnceAndUntilItIsClaimed) {
  PlayOptions options{.data = Player().Level(6).Coins(0), .device = {.systemText = "Android OS 12 / API-31"}};
  Play(options, [](Game& game) { Manor::GoHome(game); });
  options.after = 25 * 3600;
  options.adjust = [](::Setup& setup) { setup.services.openedByNotification = 1; };
  Play(options, [](Game& game) {
    Manor::GoHome(game);
    game.UntilPopup("FreeCoinFromNotification");
    game.Kill();
  });
  options.after = 60;
  options.adjust = {};
  Play(options, [](Game& game) {
    Manor::GoHome(game);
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
    // The next one finds the same home.
    StandIns::AnswerNext("Permissions.Request", "allow");
    Permissions::Current().Request(Permission::Notifications);
    game.Advance(1);
    game.Background(25 * 3600);
    game.UntilShows("A gift is waiting");
    game.TapText("A gift is waiting");
    game.UntilPopup("FreeCoinFromNotification");
  });
}

TEST(SessionStart, AReminderKeepsItsWordBeforeAllElse) {
  using enum LocalNotificationID;
  constexpr std::pair<LocalNotificationID, const char*> kPromises[] = {{After_Day2_Free_Spin, "JackpotSpinerPopUp"},
                                                                       {After_Day2_New_Event, "CarRaceInfoPopup"},
                                                                       {After_Day14_New_Truck, "TasksPopup"}};
  for (const auto& [reminder, promised] : kPromises) {
    SCOPED_TRACE(EnumName(reminder));
    PlayOptions options{.data = Player().Level(60), .device = {.systemText = "Android OS 12 / API-31"}};
    Play(options, [&](Game& game) {
      game.SetUtc({2027, 3, 1, 9, 0, 0, DateTime::Kind::Utc});
      Manor::SkipEventDelays();
      Manor::GoHome(game);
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
      EXPECT_EQ(std::ranges::count(windows, "DailyRewardInitilizer"), 1) << "the rest comes after it";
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
