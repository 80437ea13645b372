#include "engine/cloud/FakeCloud.h"
#include "engine/time/Clock.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/fortune/FortuneSave.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kHuntProgress[] = "WeaklyHuntCurrentProgress";

int PendingHunt() { return InGameEventsHandler::Instance->DailyHunt.GetScoreAmount(); }

void EnterAndWait(Game& game, int level) {
  GameSteps::EnterLevel(game, level);
  LevelRoad::UntilPlaying(game);
}

TEST(EventBridge, ThePlayButtonMovesTheDailyStreak) {
  const DataFolder data = Player().Level(3).With("TodayDateStore", std::string("yesterday"));
  const struct {
    int level, day, index, longest, claimed;
  } starts[] = {{2, 1, 0, 0, 0}, {5, 2, 1, 1, 0}, {6, 3, 2, 2, 0}, {6, 3, 2, 2, 1}, {6, 5, 0, 2, 0}};
  for (const auto& start : starts) {
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(start.day));
      game.Prefs().Set(DBKeys::Level, start.level);
      GameSteps::GoHome(game);
      EXPECT_EQ(game.Prefs().GetInt("DailyRewardDayIndex"), start.index);
      EXPECT_EQ(game.Prefs().GetInt("DailyRewardLongestStreak"), start.longest);
      EXPECT_EQ(game.Prefs().GetInt("DailyRewardClaimed"), start.claimed);
      game.Prefs().Set("DailyRewardClaimed", 1);
    });
  }
}

TEST(EventBridge, TheHuntCountsCombinationsOfTodaysKindAndStoresThemAtTheWin) {
  PlayBoard(LevelPicture("H V"), [](Board& board) {
    Game& game = board.game;
    game.SetUtc(InMarch(1));
    const auto combine = [&](const std::string& pair, bool withDoublePropellers = false) {
      board.Load(LevelPicture(pair + " r g y"));
      if (withDoublePropellers) {
        Match3BoosterItemSelection chosen;
        chosen.selectionsOfBooster[Match3BoosterType::DoublePropellers] = true;
        MyCandyLevelMaster::Instance->ResetCurrentLevelData(chosen);
        game.Advance(6);
      }
      const int before = PendingHunt();
      board.Swap({0, 0}, {1, 0});
      board.Settle();
      return PendingHunt() - before;
    };
    EXPECT_EQ(combine("H V"), 0);
    EXPECT_EQ(combine("B P"), 1);
    game.SetUtc(InMarch(3));
    EXPECT_EQ(PendingHunt(), 0);
    EXPECT_EQ(combine("B B"), 2);
    game.SetUtc(InMarch(8));
    EXPECT_EQ(combine("B P", true), 2);
    EXPECT_EQ(game.Prefs().GetInt(kHuntProgress), 0);
    LevelRoad::Win(game);
    EXPECT_EQ(game.Prefs().GetInt(kHuntProgress), 2);
  });
}

TEST(EventBridge, AWinStoresItsStarsKeysStreakAndTime) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    game.SetUtc(InMarch(6));
    LevelRoad::GoHome(game);
    EnterAndWait(game, 12);
    game.Advance(20);
    const int stars = game.Prefs().GetInt("StarStorage");
    LevelRoad::Win(game);
    EXPECT_GT(game.Prefs().GetInt(kHuntProgress), 0);
    EXPECT_EQ(game.Prefs().GetInt(kHuntProgress), game.Prefs().GetInt("StarStorage") - stars);
    for (const char* const key : {"SeasonPassCollectedKeyCount", "CoinPassCollectedKeyCount",
                                  "OtherPassCollectedKeyCount", "CurrentWinStreak"}) {
      EXPECT_EQ(game.Prefs().GetInt(key), 1) << key;
    }
    EXPECT_NEAR(GameTimeRecord::GetUserMinLevelPlayedTime(), 20, 3);
    game.Advance(4);
    game.TapText("Continue");
    game.UntilScene("MainScene");
    EXPECT_EQ(game.Prefs().GetInt("PiggyBankAmount"), 100);
  });
}

TEST(EventBridge, ATipLevelCountsForTheContestsToo) {
  Play({.data = Player().Level(63)}, [](Game& game) {
    game.SetUtc(InMarch(5));
    GameSteps::SkipEventDelays();
    LevelRoad::GoHome(game);
    for (const bool isTip : {true, false}) {
      game.Get<MyTipManager>()->IsCurrentLevelTip = isTip;
      const int points = game.Prefs().GetInt("StarLeagueScore");
      EventPlay::CountWin();
      EXPECT_EQ(game.Prefs().GetInt("StarLeagueScore"), points + 1) << isTip;
    }
  });
}

TEST(EventBridge, FirstWinAndWinAfterALossDoNotContinueAStreak) {
  Play({.data = Player().Level(12).With("CurrentWinStreak", 4)}, [](Game& game) {
    game.SetUtc(InMarch(2));
    LevelRoad::GoHome(game);
    int rows = 0;
    GameDelegates::onComLevelWithoutFail.Add(Forever(), [&] { ++rows; });
    Preferences::Delete("CurrentWinStreak");
    EventPlay::CountWin();
    EXPECT_EQ(rows, 0);
    EventPlay::CountWin();
    EXPECT_EQ(std::exchange(rows, 0), 1);
    game.Prefs().Set(kHuntProgress, 0);
    LevelEventsPort::Get().GameLossCallback();
    for (const int expected : {0, 1}) {
      EventPlay::CountWin();
      EXPECT_EQ(rows, expected);
      EXPECT_EQ(game.Prefs().GetInt(kHuntProgress), expected);
    }
  });
}

TEST(EventBridge, OnlyBombAndRocketPairsCountInEitherOrder) {
  Play({.data = Player().Level(3), .open = "PopupStage"}, [](Game& game) {
    game.Step(2);
    std::vector<Match3BoosterType> used;
    BridgeSignals::OnBoosterUsed.Add(Forever(), [&](Match3BoosterType booster) { used.push_back(booster); });
    using enum DropItemType;
    for (const auto& [moved, other] :
         {std::pair(RocketVertical, Bomb), {Bomb, RocketHorizontal}, {Propeller, Propeller}, {Bomb, Bomb}}) {
      BoardEventsPort::Get().MultipleBoosterUseCall(moved, other);
    }
    EXPECT_EQ(used, std::vector(2, Match3BoosterType::BombAndRocket));
  });
}

TEST(EventBridge, ClearedPiecesReachTheMissionTheFortuneAndTheTeamQuest) {
  const LevelPicture level(
      "g g r g b\n"
      "r r g r y");
  const auto body = [](Board& board) {
    Game& game = board.game;
    GrannyMissions::currentDropType = DropItemType::RedColor;
    std::vector<EventGoalTarget> goals;
    EventsStarterController::onGameEventTargetRaise.Add(Forever(),
                                                        [&](EventGoalTarget goal, int) { goals.push_back(goal); });
    board.Swap({3, 1}, {2, 1});
    board.Settle();
    EXPECT_EQ(HenryFortune::GetScore(), 3);
    EXPECT_TRUE(goals.empty());

    board.Load(LevelPicture("r r g r y"));
    board.Swap({3, 0}, {2, 0});
    board.Settle();
    EXPECT_EQ(goals, std::vector(3, EventGoalTarget::RedCandy));
    EXPECT_EQ(game.Prefs().GetInt("GranyMissionCurrentProgress"), 0);
    LevelRoad::Win(game);
    EXPECT_EQ(game.Prefs().GetInt("GranyMissionCurrentProgress"), 3);
    EventsStarterController::onGameEventTargetRaise.Clear();
  };
  PlayBoard(level, body, {.data = Player().Level(41)});
}

TEST(EventBridge, WhatTheEndingClearsCountsAsItFalls) {
  const auto body = [](Board& board) {
    Game& game = board.game;
    GrannyMissions::currentDropType = DropItemType::RedColor;
    int red = 0;
    BridgeSignals::OnPieceDestroyed.Add(Forever(), [&](DropItemType piece) { red += piece == DropItemType::RedColor; });
    const auto counted = [&] { return game.Prefs().GetInt("GranyMissionCurrentProgress"); };
    MyCandyLevelMaster::Instance->currentLevelNo = 41;
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    EXPECT_EQ(counted(), 0);
    game.Until("some have fallen", [&] { return red > 3; }, 60);
    game.Step();
    EXPECT_EQ(counted(), red);
    game.Tap("skip");
    game.UntilPopup("LevelSuccessPopup");
    game.Advance(1);
    EXPECT_EQ(counted(), red);
    EXPECT_TRUE(game.Shows(Concat("+", red))) << red;
    BridgeSignals::OnPieceDestroyed.Clear();
    // Skipping the ending has hidden the board in the middle of some explosions, which would never end. A new level
    // clears them.
    board.Load(LevelPicture("r g"));
  };
  std::string field;
  for (int row = 0; row < 7; ++row) field += "? ? ? ? ? ? ?\n";
  PlayBoard(LevelPicture(field).Refilled(), body, {.data = Player().Level(41)});
}

TEST(EventBridge, WhatALevelHasGatheredSurvivesAKillInItsShow) {
  const DataFolder data = Player().Level(41);
  Play({.data = data}, [](Game& game) {
    EnterAndWait(game, 41);
    GrannyMissions::CurrentScore = 100;
    MyMatch3BoosterManager::Instance->IsUseBoosterInThisLevel = true;
    const auto counted = [&] { return game.Prefs().GetInt("GranyMissionCurrentProgress"); };
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    EXPECT_EQ(counted(), 100);
    game.Until("the ending clears more", [&] { return counted() > 103; }, 60);
    game.Prefs().Set("sweets before the kill", counted());
    game.Step();
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [&](Game& game) {
      int wins = 0;
      BridgeSignals::OnStreakGrown.Add(Forever(), [&] { ++wins; });
      LevelRoad::GoHome(game);
      game.Advance(1);
      EXPECT_EQ(game.Prefs().GetInt("GranyMissionCurrentProgress"), game.Prefs().GetInt("sweets before the kill"));
      EXPECT_EQ(wins, start == 0 ? 1 : 0);
      EXPECT_EQ(AchievementStaticClass::GetAmount(AchievementType::COMPLETE_LEVELS_USING_BOOSTER), 1);
      if (start > 0) return;
      game.Tap("RibbonRewardChestScreen/done");
      game.Advance(2.5);
      const int blue = std::min(game.Prefs().GetInt("BoosterHarvestCurrentLevelProgress12"), 40);
      EXPECT_GT(blue, 0);
      EXPECT_EQ(game.Text("harvestButton/bar/label"), Concat(blue, "/40"));
    });
  }
}

TEST(EventBridge, FiveRefusedSwipesInARowAreReportedOnce) {
  PlayBoard(LevelPicture("r g b y r"), [](Board& board) {
    const auto reportsAfter = [&](int refusals) {
      for (int i = 0; i < refusals; ++i) BoardEventsPort::Get().IncreaseWrongSwipeCount(GameStuckReasons::Shuffle);
      LevelEventsPort::Get().ReportStuckPlayer();
      board.game.Advance(1);
      return std::ranges::count(board.game.Cloud().Reported(), "IssueLevel", &TelemetryEntry::name);
    };
    const auto before = reportsAfter(0);
    EXPECT_EQ(reportsAfter(4), before);
    BoardEventsPort::Get().ResetWrongSwipeCount();
    EXPECT_EQ(reportsAfter(4), before);
    EXPECT_EQ(reportsAfter(1), before + 1);
    EXPECT_EQ(reportsAfter(4), before + 1);
  });
}

TEST(EventBridge, NothingIsClaimableWithoutATargetAndBoughtTracksWaitForTheirClaim) {
  Play({.data = Player().Level(41), .open = "PopupStage"}, [](Game& game) {
    game.Step(2);
    EXPECT_FALSE(GrannyMissions::CanCollectReward());
    BoardEventsPort::Get().DropDestroyedCallbacks(DropItemType::GreenColor);
    EXPECT_TRUE(HenryFortune::CanCollectAnyReward(1));
    EXPECT_FALSE(HenryFortune::CanCollectAnyReward(2) || HenryFortune::CanCollectAnyReward(0));

    HenryFortune::IncreaseLevel();
    EXPECT_EQ(HenryFortune::GetScore(), 0);
    EXPECT_FALSE(HenryFortune::IsAnyRewardClaimPending());
    for (const FortuneType track : {FortuneType::CoinFortune, FortuneType::BoosterFortune}) {
      HenryFortune::FortunePurchased(track);
      EXPECT_TRUE(HenryFortune::IsAnyRewardClaimPending());
      EXPECT_EQ(HenryFortune::GetRewardClaimPendingType(), track);
      HenryFortune::SetLastClaimedLevel(track);
      EXPECT_FALSE(HenryFortune::IsAnyRewardClaimPending());
    }

    EXPECT_TRUE(HenryFortune::FirstTimeOpen());
    EXPECT_FALSE(HenryFortune::FirstTimeOpen());
    // On the player's next device, the start popup must not open again while this run of the event lasts.
    game.Prefs().Set("HenryFortuneEvent_EndDay", "Weekly");
    FortuneSave::Save();
    const std::string begun = game.Prefs().GetText(DBKeys::HenryFortuneEvent);
    for (const int daysLater : {0, 14}) {
      HenryFortune::ResetEvent();
      game.Prefs().Set(DBKeys::HenryFortuneEvent, begun);
      game.SetUtc(Clock::Utc().AddDays(daysLater));
      FortuneSave::Merge();
      EXPECT_EQ(HenryFortune::IsAlreadyFirstTimeOpened(), daysLater == 0) << daysLater;
    }
    HenryFortune::FirstTimeOpen();
    game.Prefs().Set("HenryFortuneEvent_UnlockedAt", 99);
    BoardEventsPort::Get().DropDestroyedCallbacks(DropItemType::GreenColor);
    EXPECT_EQ(HenryFortune::GetScore(), 0);
    EXPECT_TRUE(HenryFortune::FirstTimeOpen()) << "its next run begins with the start popup";
  });
}

TEST(EventBridge, APlayTimeBoxIsDueUntilClaimedAndOnlyALongerSessionIsKept) {
  Play({.data = Player().With("PlayTimeRewardBestTime", 5), .open = "PopupStage"}, [](Game& game) {
    game.Step(2);
    game.Background(1);
    EXPECT_EQ(game.Prefs().GetInt("PlayTimeRewardBestTime"), 5);
    game.Advance(8);
    game.Background(1);
    EXPECT_NEAR(game.Prefs().GetInt("PlayTimeRewardBestTime"), 9, 1);

    InGameEventsHandler& bridge = *InGameEventsHandler::Instance;
    const int minutes[] = {3, 6};
    GameTimeRecord::TimeSinceStart = 179;
    EXPECT_FALSE(bridge.IsPlayTimeRewardClaimIsAvailable(minutes));
    GameTimeRecord::TimeSinceStart = 180;
    EXPECT_TRUE(bridge.IsPlayTimeRewardClaimIsAvailable(minutes));
    bridge.PlaytimeReward.SetPlayTimeRewardClaimStatus(0);
    EXPECT_FALSE(bridge.IsPlayTimeRewardClaimIsAvailable(minutes));
    EXPECT_EQ(bridge.PlaytimeReward.LastClaimedPlaytimeRewardIndex(), 0);
  });
}

TEST(EventBridge, SpentCoinsCountOnceAfterARestart) {
  Play({.data = Player().Level(3)}, [](Game& game) {
    GameSteps::GoHome(game);
    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);
    int spent = 0;
    BridgeSignals::OnCoinsUsed.Add(Forever(), [&](int amount) { spent += amount; });
    GameDelegates::Raise_OnCoinsUsed(50);
    EXPECT_EQ(spent, 50);
  });
}

}  // namespace
