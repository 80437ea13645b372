#include <gtest/gtest.h>

#include "engine/device/StandIns.h"
#include "engine/time/Clock.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/state/Match3GameplayStateManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/success/LevelSuccessPopup.h"
#include "game/ports/LevelProgressPort.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

namespace {

constexpr double kMinute = 60;
constexpr double kTapGuard = 2;

int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }
int Stars() { return DataStoreManager::GetAmount(ScoreTypeEnum::Star); }
int Lives() { return DataStoreManager::GetAmount(ScoreTypeEnum::Life); }
int Moves() { return Match3LimitsDataManager::Instance->GetRemainingMoves(); }
bool HasLifeTimer(Game& game) {
  return game.Get<MyTimeManager>()->activeEntryLogExists(LifeManager::Instance->Object(), LifeManager::TimerKey);
}

void UntilHome(Game& game) {
  game.UntilScene("MainScene");
  game.Until("the curtain is open", [] { return !LoadingManager::Instance->IsLoading(); });
}

void Enter(Game& game) {
  LevelRoad::OpenDoor(game);
  game.Tap("LevelEnterPopup/play");
  LevelRoad::UntilPlaying(game);
}

void GiveUp(Game& game) {
  LevelRoad::RunOutOfMoves(game);
  for (int tap = 0; tap < 2; ++tap) game.Tap("OutOfMovePopUp/close");
}

// With the first levels costing a life, these journeys need no particular set of levels.
void GoHomeWithCostlyLevels(Game& game) {
  GlobalVariable::MaxLevelToRemoveLifeDeduction = 1;
  Manor::GoHome(game);
}

TEST(LevelRoad, AWinGivesTheLifeBackPaysOnceAndLeadsHome) {
  Play({.data = Player().Level(2).Coins(100)}, [](Game& game) {
    GoHomeWithCostlyLevels(game);
    LevelRoad::Ads ads;
    Enter(game);
    EXPECT_EQ(Lives(), 4);
    LevelRoad::Win(game, 12);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 3);
    EXPECT_EQ(Lives(), 5);
    EXPECT_FALSE(HasLifeTimer(game));
    EXPECT_EQ(game.Text("coinsWon"), "+42");
    EXPECT_EQ(Coins(), 142);
    EXPECT_EQ(Stars(), 1);
    EXPECT_FALSE(game.Find("double"));

    const auto popup = game.Get<LevelSuccessPopup>();
    popup->OnClosePanelClicked();
    EXPECT_TRUE(game.Find("rewards") && popup->Object().Find("continue")->IsActive());

    LevelProgressPort::Get().JumpToLevel(6);
    ASSERT_TRUE(popup->ShowHide2XWatchAdButton());
    game.Tap("double");
    EXPECT_EQ(game.Text("coinsWon"), "+84");
    EXPECT_FALSE(game.Find("double"));
    game.Advance(1.5);
    game.Tap("continue");
    UntilHome(game);
    EXPECT_EQ(Coins(), 184);
  });
}

TEST(LevelRoad, AFreshInstallKeepsItsFirstWinThroughAKillBeforeThePopup) {
  DataFolder data;
  Play({.data = data}, [](Game& game) {
    GlobalVariable::VideoIntroShow = false;
    Manor::PassStartScreen(game);
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Lives(), 5);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Advance(0.5);
    EXPECT_EQ(Coins(), 100);
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [](Game& game) {
      Manor::GoHome(game);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 2);
      EXPECT_EQ(Coins(), 130);
      EXPECT_EQ(Stars(), 1);
    });
  }
}

TEST(LevelRoad, APopupWithoutRewardsStillLeadsHome) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    Manor::EnterLevel(game, 2);
    game.Open("LevelSuccessPopup");
    game.Advance(1.5);
    game.Tap("continue");
    UntilHome(game);
  });
}

TEST(LevelRoad, GivingUpOffersARetryWithMovesOnceAndCountsAttempts) {
  Play({.data = Player().Level(2).Lives(3)}, [](Game& game) {
    GoHomeWithCostlyLevels(game);
    LevelRoad::Ads ads;
    const auto attempts = [&] { return std::pair(game.Prefs().GetInt("1"), game.Prefs().GetInt("0")); };
    LevelRoad::OpenDoor(game);
    for (int press = 0; press < 2; ++press) game.Get<LevelEnterPopup>()->PlayButtonClicked();
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(attempts(), std::pair(2, 1));
    const int allowance = Moves();

    GiveUp(game);
    const auto saved = game.Get<DataManager>()->GetData<KovrinMatch3ResultsData>("Match3Results")->results;
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(std::pair(saved[0].isWin, saved[0].resultLevel), std::pair(0, 2));
    game.Tap("retry");
    game.Until("the offer slides in", [&] { return game.Find("LevelStartExtraMovePopup/watch"); });
    game.Tap("LevelStartExtraMovePopup/watch");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Moves(), allowance + 5);
    EXPECT_EQ(attempts(), std::pair(2, 2));

    game.Advance(kTapGuard);
    Match3TutorialController::Instance->EndTutorials();
    game.Tap("gear");
    game.Tap("exit");
    game.Tap("LevelQuitPopup/leave");
    game.UntilPopup("LevelEnterPopup");
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_EQ(MyMatch3LevelResultTracker::Instance->GetAllResults().back().LevelResult, LevelResultType::Quit);
    LevelProgressPort::Get().JumpToLevel(3);
    game.Get<LevelEnterPopup>()->OnChangeLevel();
    game.Tap("retry");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(attempts(), std::pair(3, 1));

    EXPECT_EQ(Lives(), 0);
    GiveUp(game);
    UntilHome(game);
  });
}

TEST(LevelRoad, AdsAndThenEverDearerCoinsBuyMoves) {
  Play({.data = Player().Level(2).Coins(2100)}, [](Game& game) {
    Manor::GoHome(game);
    LevelRoad::Ads ads;
    LevelRoad::Shop shop;
    Enter(game);
    LevelRoad::RunOutOfMoves(game);
    EXPECT_FALSE(game.Find("playOn"));
    game.Tap("firstAd/watch");
    for (int ad = 0; ad < 2; ++ad) game.Tap("watchAgain");
    game.Get<OutOfMovePopUp>()->TryToCloseClicked();
    EXPECT_EQ(Moves(), 0);
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Moves(), 6);

    for (const int left : {1200, 0}) {
      game.Advance(kTapGuard);
      LevelRoad::RunOutOfMoves(game);
      game.Tap("playOn");
      for (int tap = 0; tap < 3; ++tap) game.Get<OutOfMovePopUp>()->TryToCloseClicked();
      LevelRoad::UntilPlaying(game);
      EXPECT_EQ(std::pair(Moves(), Coins()), std::pair(5, left));
    }
    game.Advance(kTapGuard);
    LevelRoad::RunOutOfMoves(game);
    game.Tap("playOn");
    EXPECT_EQ(shop.opened, 1);

    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("RescuePack/buy");
    game.Tap("RibbonRewardScreen/done");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(std::pair(Moves(), Coins()), std::pair(10, 1000));
    EXPECT_TRUE(MyMatch3LevelResultTracker::Instance->GetAllResults().empty());
  });
}

TEST(LevelRoad, TheDoorAsksForALifeAndHandsOverTheBoosters) {
  using enum Match3BoosterType;
  Play({.data = Player().Level(2).Lives(1).Coins(899).Boosters(MultiColorBooster, 1)}, [](Game& game) {
    Manor::GoHome(game);
    LevelRoad::Shop shop;
    LevelRoad::Unlocks unlocks;
    unlocks.locked = DoublePropellers;
    LevelRoad::OpenDoor(game);
    DataStoreManager::SetAmount(ScoreTypeEnum::Life, -1, false);
    game.Tap("LevelEnterPopup/play");
    game.Tap("refill");
    EXPECT_EQ(std::pair(shop.opened, Lives()), std::pair(1, 0));
    EXPECT_FALSE(game.Prefs().Has("1"));
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 1, false);
    game.Tap("refill");
    EXPECT_EQ(std::pair(Coins(), Lives()), std::pair(0, 5));

    DataStoreManager::SetAmount(ScoreTypeEnum::Life, -5, false);
    unlocks.seconds = {{UnlimitedTypeEnum::Life, 30}, {UnlimitedTypeEnum::BombAndRocket, 30}};
    game.Tap("multicolour");
    game.Tap("propellers");
    game.UntilShows("unlocks at level 15");
    game.Advance(kTapGuard);
    game.Tap("LevelEnterPopup/play");
    const auto& chosen = MyCandyLevelMaster::Instance->selectedBoostersToLoad.selectionsOfBooster;
    ASSERT_EQ(chosen.size(), 2u);
    EXPECT_TRUE(*chosen.Find(BombAndRocket));
    EXPECT_FALSE(*chosen.Find(MultiColorBooster));
    game.UntilScene("Match3Scene");
  });
}

TEST(LevelRoad, BeyondTheLastLevelTheDoorGivesWayToTheNotice) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    Manor::GoHome(game);
    LevelRoad::OpenDoor(game);
    LevelProgressPort::Get().JumpToLevel(MyCandyLevelMaster::Instance->GetMaxLevelCount(CandyLevelTypeEnum::MainUser) +
                                         1);
    game.Tap("LevelEnterPopup/play");
    game.UntilPopup("ComingSoonLevelPopup");
    game.Advance(1);
    EXPECT_FALSE(game.Find("LevelEnterPopup"));
    EXPECT_NEAR(game.Find("play")->LocalScale().x, 1, 0.05);
    EXPECT_EQ(Scenes::Active().Name(), "MainScene");
  });
}

TEST(Lives, GrowWhileTheGameIsClosedOrAway) {
  DataFolder data = Player().Level(2).Lives(2);
  const auto expect = [](Game& game, int lives, double minutesLeft) {
    EXPECT_EQ(Lives(), lives);
    EXPECT_NEAR(LifeManager::Instance->GetNextUpdateRemainingTime(), minutesLeft * kMinute, 45);
    EXPECT_EQ(HasLifeTimer(game), lives < 5);
  };
  Play({.data = data}, [](Game& game) {
    Manor::GoHome(game);
    EXPECT_EQ(LifeManager::Instance->SpendLife(1, 0, 5), 2);
    EXPECT_EQ(LifeManager::Instance->SpendLife(3, 0, 6), -1);
    EXPECT_EQ(LifeManager::Instance->SpendLife(1, 0, 6), 1);
  });
  Play({.data = data, .after = 95 * kMinute}, [&](Game& game) {
    Manor::GoHome(game);
    expect(game, 4, 25);
    LifeManager::Instance->SpendLife(4, 0, 6);
    game.Background(40 * kMinute);
    game.Advance(1);
    expect(game, 1, 15);
  });
  Play({.data = data}, [&](Game& game) {
    Manor::GoHome(game);
    expect(game, 1, 15);
  });
  Play({.data = data, .after = 600 * kMinute}, [&](Game& game) {
    Manor::GoHome(game);
    expect(game, 5, 0);
  });
}

}  // namespace
