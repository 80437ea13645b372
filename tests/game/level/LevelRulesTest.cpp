#include <gtest/gtest.h>

#include "engine/objects/GameObject.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/ads/WatchAdAgainPopUp.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/LevelMovesHandler.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/SeasonPassPort.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"

namespace {

using Tracker = MyMatch3LevelResultTracker;
using enum LevelResultType;

void WithServices(const DataFolder& data, const std::function<void(Game&)>& body, double secondsLater = 0) {
  Play({.data = data, .open = "PopupStage", .after = secondsLater}, [&](Game& game) {
    game.Until("the lives are ready", [&] { return game.Get<LifeManager>()->IsReady(); });
    body(game);
  });
}

TEST(LevelResults, TheVerdictFollowsTheNewestResult) {
  using Verdict = Match3LevelResultType;
  const std::pair<Tracker::Results, Verdict> cases[] = {
      {{}, Verdict::None},
      {{{Win, 0}}, Verdict::LastMoveWin},
      {{{Win, 5}}, Verdict::Win},
      {{{Lose}, {Win, 6}}, Verdict::EasyWin},
      {{{Lose}, {Win}, {Lose}, {Lose}}, Verdict::Lose},
      {{{Lose}, {Quit}, {Lose}}, Verdict::LosesInRow},
      {{{Win}, {Quit}}, Verdict::Quit},
  };
  for (const auto& [results, verdict] : cases) EXPECT_EQ(Tracker::GetPlayPerformance(results), verdict);
}

TEST(LevelResults, TenAreKeptAndWeighed) {
  DataFolder data = Player();
  WithServices(data, [](Game&) {
    const auto end = [](int level, LevelResultType result) {
      MyCandyLevelMaster::Instance->currentLevelNo = level;
      Tracker::Instance->OnMatch3LevelEnd(result, 0, 20);
    };
    for (const LevelResultType result : {Win, Win, Lose, Win, Quit}) end(10, result);
    EXPECT_EQ(Tracker::Instance->GetHardnessFactor(), -2);
    for (const LevelResultType result : {Lose, Lose, Lose}) end(11, result);
    for (const LevelResultType result : {Lose, Quit, Lose}) end(12, result);
  });
  WithServices(data, [](Game&) {
    EXPECT_EQ(Tracker::Instance->GetAllResults().size(), 10u);
    EXPECT_EQ(Tracker::Instance->GetLevelFailCount(12), 2);
  });
}

TEST(LevelResults, EasyModeComesAfterManyTriesOrThreeDays) {
  WithServices(Player().Level(30), [](Game&) {
    Tracker& results = *Tracker::Instance;
    const int now = int(Timestamp::GetServerTimeInSeconds());
    results.SetEasy_Mode(now - 259200);
    EXPECT_TRUE(results.IsEasyModeAvailable());
    results.SetEasy_Mode(now - 259199);
    for (int tries = 0; tries < 24; ++tries) results.Increase_TryCount();
    EXPECT_FALSE(results.IsEasyModeAvailable());
    results.Increase_TryCount();
    EXPECT_TRUE(results.IsEasyModeAvailable());
    LevelProgressPort::Get().JumpToLevel(29);
    EXPECT_FALSE(results.IsEasyModeAvailable());
  });
}

TEST(LevelMoves, OnlyAReadableTableReplacesTheLast) {
  WithServices(Player(), [](Game&) {
    const LevelProgressPort& progress = LevelProgressPort::Get();
    LevelMovesHandler::instance->ReadDataFromString(
        R"({"data": [{"level": 10, "moves": 7}, {"level": 11, "moves": 0}]})");
    LevelMovesHandler::instance->ReadDataFromString("{\"data\": [");
    EXPECT_EQ(progress.GetLevelMoveData(10), 7);
    EXPECT_EQ(progress.GetLevelMoveData(11), std::nullopt);
    LevelMovesHandler::instance->ReadDataFromString(R"({"data": [{"level": 12, "moves": 9}]})");
    EXPECT_EQ(progress.GetLevelMoveData(10), std::nullopt);
  });
}

struct SeasonPass final : Tracked, SeasonPassPort {
  SeasonPass() { StandIn(this); }
  bool IsSeasonPassPurchased() const override { return isBought; }
  void Set(bool bought) {
    isBought = bought;
    OnSeasonPassStateChanged.Raise();
  }

  bool isBought = false;
};

TEST(LifeRules, TheExtraLivesOfAPassOutlastItAndAWin) {
  WithServices(Player().Lives(3).With("SeasonPassPurchaseIDs", "1"), [](Game&) {
    LifeManager& lives = *LifeManager::Instance;
    UnlockPort::OnUnlimitedFinished.Raise(UnlimitedTypeEnum::Propeller);
    EXPECT_EQ(lives.GetLife(), 5);
    SeasonPass pass;
    pass.Set(true);
    EXPECT_EQ(lives.GetLife(), 8);
    int updates = 0;
    lives.OnLifeUpdate.Add(&lives, [&] { ++updates; });
    pass.Set(false);
    EXPECT_EQ(updates, 1);
    lives.OnLifeUpdate.RemoveAll(&lives);
    EXPECT_EQ(lives.GainLife(1), 8);
    EXPECT_EQ(lives.SpendLife(1, 0, 30), 7);
    EXPECT_EQ(lives.GainLife(1, LifeManager::kWonReason), 8) << "a won level costs no life";
    EXPECT_EQ(lives.GainLife(1, LifeManager::kWonReason), 8);
    EXPECT_EQ(lives.GetNextUpdateRemainingTime(), 0);
    // The pass ends, or its purchase is confirmed, while the player is in a level.
    for (const bool isBoughtAtStart : {true, false}) {
      pass.Set(isBoughtAtStart);
      EXPECT_EQ(lives.SpendLife(1, 0, 30), 7);
      pass.Set(!isBoughtAtStart);
      EXPECT_EQ(lives.GainLife(1, LifeManager::kWonReason), 8) << isBoughtAtStart;
    }
  });
}

TEST(LifeRules, ARefilledLifeDoesNotComeAgainAfterAKill) {
  const DataFolder data = Player().Lives(2);
  WithServices(data, [](Game& game) {
    game.Background(1);
    game.LongFrame(LifeManager::kUsualPeriodMinutes * 60);
    game.Advance(0.1);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 3);
    game.Kill();
  });
  WithServices(data, [](Game&) { EXPECT_EQ(LifeManager::Instance->GetLife(), 3); });
}

TEST(LifeRules, ALifeGrowsFromTheMomentItWasSpentAlsoAfterAKill) {
  const DataFolder data = Player();
  WithServices(data, [](Game& game) {
    EXPECT_EQ(LifeManager::Instance->SpendLife(1, 0, 30), 4);
    game.Advance(0.1);
    game.Kill();
  });
  const auto isBack = [](Game&) { EXPECT_EQ(LifeManager::Instance->GetLife(), 5); };
  WithServices(data, isBack, LifeManager::kUsualPeriodMinutes * 60);
}

TEST(AdCoins, ArePaidOnceHoweverThePopupCloses) {
  WithServices(Player().Coins(0), [](Game& game) {
    LevelRoad::Ads ads;
    const int first = Prizes::CoinsIn("templates/Popups/WatchAdPopUp.json");
    const int second = Prizes::CoinsIn("templates/Popups/WatchAdAgainPopUp.json");
    const std::pair<void (*)(WatchAdAgainPopUp&), int> endings[] = {
        {[](WatchAdAgainPopUp& popup) { popup.OnEscapePressed(); }, first},
        {[](WatchAdAgainPopUp& popup) { popup.Close(); }, first},
        {[](WatchAdAgainPopUp& popup) {
           popup.WatchAdAgainClicked();
           popup.ClaimButtonClicked();
         },
         first + second},
    };
    for (const auto& [end, coins] : endings) {
      const int before = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
      game.Open("WatchAdPopUp");
      game.Tap("watch");
      end(*game.Get<WatchAdAgainPopUp>());
      game.Advance(3);
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin) - before, coins);
      EXPECT_FALSE(game.IsPopupOpen("WatchAdAgainPopUp"));
    }
  });
}

TEST(PlayLog, CountsPowerUpsByKindAndNeverDividesByZero) {
  PlayBoard(LevelPicture("r g b"), [](Board&) {
    Match3LogManager& log = *Match3LogManager::Instance;
    using enum DropItemType;
    for (const DropItemType kind : {RocketVertical, RocketHorizontal, Bomb}) log.SavePowerUpUse(kind);
    for (const DropItemType kind : {FourSideRocket, Propeller}) log.SaveMultiColorBoosterUse(kind);
    auto extras = log.GenerateLogExtras();
    EXPECT_FALSE(extras.contains("powerupRatio"));
    EXPECT_EQ(std::get<int>(extras["Rocket"]), 2);
    EXPECT_EQ(std::get<int>(extras["bomb"]), 1);
    EXPECT_EQ(std::get<int>(extras["MultiColorBoosterComboTotal"]), 1);
    EXPECT_EQ(std::get<std::string>(extras["target1"]), "0.00");
    EXPECT_EQ(log.GetTargetDoneRatio({Match3TargetItemEnum::RedColor, 0, 0}), 1);
    EXPECT_EQ(log.GetTargetDoneRatio({Match3TargetItemEnum::RedColor, 8, 4}), 0.5f);
  });
}

}  // namespace
