#include "engine/inject/Signals.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/hud/home/MainSceneHintHandler.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/hud/shelf/AutoCanvasLevelScreen.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/widgets/PiggyBankWinAnimation.h"
#include "game/level/events/EventProgressFetcher.h"
#include "game/level/events/Event_Collectable_Data.h"
#include "game/meta/cutscenes/pages/Newspaper.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/localisation/TermParameters.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/hud/AtTheHud.h"
#include "tools/driver/Story.h"

namespace {

struct Events final : Tracked, LevelEventsPort {
  Events() { LevelEventsPort::StandIn(this); }
  std::vector<AllEvents> CountingEvents() const override {
    return {AllEvents::Booster_Harvest, AllEvents::Grannys_Mission, AllEvents::Henerys_Fortune, AllEvents::Cafe_Pass};
  }
  int PendingProgress(AllEvents event) const override {
    return event == AllEvents::Booster_Harvest   ? 7
           : event == AllEvents::Grannys_Mission ? 9
                                                 : event == AllEvents::Cafe_Pass;
  }
  std::optional<DropItemType> CountedPiece(AllEvents event) const override {
    return event == AllEvents::Cafe_Pass ? std::nullopt : std::optional(DropItemType(int(DropItemType::None) + 1));
  }
};

struct Bank final : Tracked, ShopPort {
  Bank() { StandIn(this); }
  PiggyBankState GetPiggyBank() const override { return {true, 1, 100, 37}; }
};

struct RunningStory final : Tracked, CutscenePort {
  RunningStory() { StandIn(this); }
  bool IsAnyCutsceneRunning() const override { return true; }
};

TEST(BackKey, DoesNothingWhileTheStoryPlays) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const RunningStory story;
    PopupManager::Instance->Show("LetterPopup", {.quickParams = {NewspaperData()}});
    game.Advance(2);
    game.Back();
    game.Advance(1);
    EXPECT_TRUE(game.IsPopupOpen("LetterPopup"));
  });
}

TEST(HudLocks, AnAreaIsBackWhenEveryKeyHasLetGo) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const struct {
      const char* key;
      bool locks;
      bool shown;
    } steps[] = {{"A", true, false},  {"A", true, false},  {"B", true, false},
                 {"C", false, false}, {"A", false, false}, {"B", false, true}};
    for (const auto& [key, locks, shown] : steps) {
      SceneButtonsUI_DisplaySignal signal;
      signal.Key = key;
      signal.CoinOnly = signal.NoInteraction = locks;
      Signals::Process().Fire(signal);
      EXPECT_EQ(game.Find("hud/lives") != nullptr, shown) << key;
      EXPECT_EQ(game.Find("hud/stars") != nullptr, shown) << key;
      EXPECT_TRUE(game.Find("hud/coins"));
      // The plus sign leads to the shop. While it can't be pressed, it must be hidden.
      EXPECT_EQ(game.Find("hud/coins/plus") != nullptr, shown) << key;
    }
  });
}

TEST(HudLocks, AShowRestoresTheRequestBelow) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const auto shown = [&] {
      game.Advance(0.4);
      return Concat(game.Find("hud/coins") ? "coins " : "", game.Find("hud/play") ? "play" : "");
    };
    HudEventArgs fewer;
    fewer.SetAllExceptCoin(true);
    HudHideShowController::Hide.Raise({});
    HudHideShowController::Hide.Raise(fewer);
    EXPECT_EQ(shown(), "coins ");
    HudHideShowController::Show.Raise(false);
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(HudHideShowController::Instance->IsAllUIButtonHidden());
    for (int i = 0; i < 2; ++i) {
      HudHideShowController::Show.Raise(false);
      EXPECT_EQ(shown(), "coins play");
    }

    // This happens between the list in which a task is paid and the task's scene. The buttons must not come back in
    // between.
    HudHideShowController::Hide.Raise({});
    EXPECT_EQ(shown(), "");
    HudHideShowController::Show.Raise(false);
    game.Step(2);
    HudHideShowController::Hide.Raise({});
    game.Step(2);
    EXPECT_FALSE(game.Find("hud/play"));
  });
}

// For example, the list of tasks closes while the screen of a gift from this list is still open.
TEST(HudLocks, ARequestThatEndsBelowANewerOneDoesNotStay) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const Component& screen = *game.Get<SceneButtonsUI>();
    HudHideShowController::Hide.Raise({});
    HudHideShowController::Hide.Raise({.holder = &screen});
    HudHideShowController::Show.Raise(false);
    game.Advance(0.4);
    EXPECT_FALSE(game.Find("hud/play"));
    HudHideShowController::EndRequestOf(screen);
    game.Advance(0.4);
    EXPECT_TRUE(game.Find("hud/play"));
  });
}

TEST(HudByLevel, ArrowButtonsAndBackKeyDependOnTheLevel) {
  const struct {
    int level, stars;
    bool arrow, left, back;
  } cases[] = {{1, 1, true, false, false}, {2, 0, false, false, true},  {2, 1, true, false, true},
               {3, 1, false, false, true}, {21, 1, false, false, true}, {22, 1, false, true, true}};
  for (const auto& want : cases) {
    AtTheHud({.data = Player().Level(want.level).Stars(want.stars)}, [&](Game& game) {
      game.Advance(5);
      // At level 22 a popup introduces the magic wand. Close it.
      while (!GameSteps::OpenPopups().empty()) game.Back(), game.Advance(1);
      EXPECT_EQ(SceneButtonsUI::Instance->GetPointerArrowOfTaskButton() != nullptr, want.arrow) << want.level;
      EXPECT_EQ(SceneButtonsUI::Instance->Object().Find("leftButtons")->IsActiveInTree(), want.left) << want.level;
      game.Back();
      game.Advance(0.5);
      EXPECT_EQ(game.IsPopupOpen("GameQuit"), want.back) << want.level;
      game.Back();
      game.Advance(0.5);
      EXPECT_FALSE(game.IsPopupOpen("GameQuit"));
    });
  }
}

TEST(HudByLevel, ButtonsOpenThePopupForLevelAndLives) {
  const struct {
    int level, lives;
    const char* button;
    const char* popup;
  } cases[] = {{8, 5, "hud/play", "LevelEnterPopup"},
               {8, 0, "hud/play", "LivesPopup"},
               {LevelBeyondTheLast(), 5, "hud/play", "ComingSoonLevelPopup"},
               {8, 5, "hud/lives", "FullLives"},
               {8, 4, "hud/lives", "LivesPopup"}};
  for (const auto& want : cases) {
    AtTheHud({.data = Player().Level(want.level).Lives(want.lives)}, [&](Game& game) {
      for (int round = 0; round < 2; ++round) {
        game.Tap(want.button);
        game.UntilPopup(want.popup);
        game.Advance(0.5);
        game.Tap(Concat(want.popup, "/close"));
        game.Advance(1);
        EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen()) << want.popup;
      }
    });
  }
}

TEST(Hud, CountersFollowTheWalletAndTimedItems) {
  AtTheHud({.data = Player().Level(8).Coins(2400).Lives(5)}, [](Game& game) {
    EXPECT_EQ(game.Text("hud/lives/amount"), "Full");
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 50);
    EXPECT_EQ(game.Text("hud/coins"), "2,450");

    UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::Life, 5);
    UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::BombAndRocket, 300);
    UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::Propeller, 120);
    game.UntilShows("01m 59s", 2);
    game.UntilShows("3s", 2);
    game.Tap("hud/lives");
    EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen() || game.Find("lifeCount"));
    game.UntilShows("Full");
    EXPECT_EQ(game.Text("lifeCount"), "5");
  });
}

TEST(Hud, TheHintMutesTheBackKeyUntilItIsTapped) {
  AtTheHud({.data = Player().Level(2)}, [](Game& game) {
    game.Get<MainSceneHintHandler>()->ShowTaskPopupHint();
    game.Back();
    EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen());
    game.Tap("hintSpot");
    EXPECT_FALSE(MainSceneHintHandler::IsMainSceneHintOn);
    // The player can't leave the first task's list, but can close the popup about missing stars that it has opened.
    Story::OpenList(game);
    game.Tap("quest1/pay");
    game.UntilPopup("NoStarPopup");
    game.Back();
    game.UntilPopup("TasksPopup");
    game.Advance(2);
    game.Back();
    game.Advance(1);
    game.Back();
    game.UntilPopup("GameQuit");
    EXPECT_EQ(TermParameters::Fill("{[PlayerName]}, {[Other]} {[NUM PLAYERS]}"), "Player, {[Other]} 5");
  });
}

TEST(EventFlights, MergingCopiesAndSkippedEntriesDoNotHoldTheEnd) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const Events events;
    auto earned = EventProgressFetcher::GetEventProgressData(false);
    const auto merged = EventProgressFetcher::GetUniqueLossableData(earned);
    ASSERT_EQ(merged.size(), 2u);
    EXPECT_EQ(merged[0].eventName, AllEvents::Booster_Harvest);
    EXPECT_EQ(merged[0].amount, 9);
    EXPECT_EQ(earned[0].amount, 7);

    AllEventCollectionEffectManager& flights = *AllEventCollectionEffectManager::instance;
    int landed = 0;
    flights.eventCollectablePosition.clear();
    for (const LossableEventData& entry : earned) {
      flights.eventCollectablePosition.push_back({entry.eventName, game.Find("hud/profile"), {}});
      flights.eventCollectablePosition.back().eventAction.Add(Forever(), [&](int amount) { landed += amount; });
    }
    std::ranges::reverse(earned);
    Event_Collectable_Data::instance->EventDataAfterLevelWin(earned);
    const double start = Clock::Now();
    bool ended = false;
    flights.StartEventCollection({Forever(), [&] { ended = true; }});
    game.Until("the flights have ended", [&] { return ended; });
    EXPECT_NEAR(Clock::Now() - start, 1.65, 0.1);
    EXPECT_EQ(landed, 10);
    EXPECT_TRUE(Event_Collectable_Data::instance->GetEventProgressData().empty());

    // A hidden button doesn't hold up the end of the flights either.
    game.Find("hud/profile")->SetActive(false);
    Event_Collectable_Data::instance->EventDataAfterLevelWin(earned);
    ended = false;
    flights.StartEventCollection({Forever(), [&] { ended = true; }});
    game.Until("the end without flights", [&] { return ended; }, 1);
    EXPECT_EQ(landed, 10);
  });
}

TEST(HudPopups, ThePiggyCountsUpAndTheNewDayWaitsTwoSeconds) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    const Bank bank;
    int ends = 0;
    PopupManager::Instance->Show<PiggyBankWinAnimation>()->SetHideAction({Forever(), [&] { ++ends; }});
    game.UntilShows("137");
    game.Back();
    game.Advance(3);
    EXPECT_EQ(ends, 1);

    PopupManager::Instance->Show("NewDayPopup");
    for (const bool staysOpen : {true, false}) {
      game.Advance(1.1);
      game.TapAt(game.PointOf("anywhere"));
      EXPECT_EQ(game.IsPopupOpen("NewDayPopup"), staysOpen);
    }
  });
}

TEST(ScreenShapes, BoundsAreInclusive) {
  using enum AutoCanvasLevelScreen::DetectDevice;
  for (const auto& [aspect, shape] : {std::pair(1.2f, MyDefault),
                                      {1.7f, Ipad},
                                      {1.71f, OldMobileDevice},
                                      {2.4f, NewAndroidDevice},
                                      {2.5f, VerticalFold}}) {
    EXPECT_EQ(AutoCanvasLevelScreen::DeviceOf(aspect), shape) << aspect;
  }
}

}  // namespace
