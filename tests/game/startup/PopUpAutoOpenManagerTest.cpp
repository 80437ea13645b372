#include "game/startup/home/PopUpAutoOpenManager.h"

#include "engine/device/Permissions.h"
#include "engine/device/StandIns.h"
#include "engine/input/Input.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/turns/Turns.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tests/game/shell/popups/Stage.h"

using testing::ElementsAre;

namespace {

struct Offers : Tracked, EventScreensPort, DailyRewardsPort, ShopPort {
  Offers() {
    EventScreensPort::StandIn(this);
    DailyRewardsPort::StandIn(this);
    ShopPort::StandIn(this);
  }

  EventStartCheck GetStartCheck(StartEvent event) override {
    return event == StartEvent::BlastFever ? fever : EventStartCheck();
  }
  void PressUnlockButton(StartEvent) override { opened += "event "; }
  bool CanClaimDailyReward() override { return true; }
  bool CanClaimSpinWheel() override { return true; }
  bool IsStarterPackUnlocked() const override { return true; }
  void OpenCurrentStarterPack() override { opened += "pack "; }

  EventStartCheck fever;
  std::string opened;
};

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

TEST(SessionStart, BlocksInputThenOpensTheListInTurnAndTheWheelAfterALevel) {
  const auto body = [](Game& game, PopupManager& popups) {
    Offers offers;
    PopUpAutoOpenManager& list = AddManager();
    game.Prefs().Set("SessionCount", 1);
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(&list, [&] { list.InsertInQueue(AutoOpenData("A")); });
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(&list, [&] { list.InsertInQueue(AutoOpenData("A")); });
    game.Step();
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    game.Advance(1.4);
    EXPECT_TRUE(Input::IsBlocked());
    game.Advance(0.5);
    EXPECT_FALSE(Input::IsBlocked());
    popups.Queue(PopupData("B"));
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "DailyRewardInitilizer", "B"));

    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre("A"));
    GlobalVariable::CurrentSessionLevelChange = 1;
    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "JackpotSpinerPopUp"));
    EXPECT_EQ(offers.opened, "pack ");
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, TheDailyRewardBehindAnEventComesWithTheNextList) {
  const auto body = [](Game& game, PopupManager& popups) {
    Offers offers;
    offers.fever = {.isActive = true, .isRewardReady = true};
    PopUpAutoOpenManager& list = AddManager();
    game.Step();
    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre());
    EXPECT_EQ(offers.opened, "event ");
    offers.fever = {};
    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre("DailyRewardInitilizer"));
    list.CheckAuto();
    EXPECT_THAT(Drain(game, popups), ElementsAre());
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, TheDailyRewardComesAgainOnTheNextDayOfAGameThatWasNeverEnded) {
  const auto body = [](Game& game, PopupManager& popups) {
    Offers offers;
    PopUpAutoOpenManager& list = AddManager();
    game.Step();
    for (const int day : {1, 2, 3}) {
      SCOPED_TRACE(day);
      list.CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre("DailyRewardInitilizer"));
      list.CheckAuto();
      EXPECT_THAT(Drain(game, popups), ElementsAre());
      game.Background(24 * 3600);
    }
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, WhatOpensDependsOnLevelNetworkAndUpdate) {
  using enum UpdateAction;
  const struct {
    int level;
    bool online;
    UpdateAction update;
    std::string actions;
    std::vector<std::string> popups;
  } cases[] = {
      {1, true, NoActionNeeded, "", {}},
      {2, true, UpdateAvalible, "event ", {}},
      {2, false, NoActionNeeded, "", {}},
      {3, false, NoActionNeeded, "", {}},
      {3, false, UpdateRewardClaimAvalible, "", {"UpdateClaimPopup"}},
      {4, true, UpdateAvalible, "", {"UpdateVersionPopup"}},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.level);
    const auto body = [&](Game& game, PopupManager&) {
      Offers offers;
      offers.fever = {.isActive = true, .needsNetwork = true, .isRewardReady = true};
      AddManager();
      game.SetOnline(expected.online);
      UpdateAppManager::updateActionPending = expected.update;
      if (expected.update == UpdateRewardClaimAvalible) game.Prefs().Set("lastUpdateVersion", 1);
      game.Step();
      Signals::Process().Fire(MainSceneLoaderCompleteSignal());
      game.Advance(2);
      EXPECT_EQ(offers.opened, expected.actions);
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
    Offers offers;
    StoryOnScreen story;
    PopUpAutoOpenManager& list = AddManager();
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
    EXPECT_THAT(Drain(game, popups), ElementsAre("A", "DailyRewardInitilizer"));
  };
  OnStage(body, Player().Level(3));
}

TEST(SessionStart, RunsInTheRealMainScene) {
  Play({.data = Player().Level(5)}, [](Game& game) {
    int builds = 0;
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(Forever(), [&] { ++builds; });
    Manor::GoHome(game);
    game.Advance(3);
    EXPECT_EQ(builds, 1);
    EXPECT_FALSE(Input::IsBlocked());
  });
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
