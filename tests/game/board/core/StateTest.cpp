#include "engine/time/Clock.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/LevelEventsPort.h"
#include "game/shell/audio/AudioManager.h"
#include "tests/driver/Player.h"
#include "tests/game/board/core/Flow.h"

namespace {

struct Events : Tracked, LevelEventsPort {
  Events() { StandIn(this); }
  void GameWonCallback(bool) override { ++wins; }
  void IncreaseDailyHuntMovesAddOn(int movesLeft) override { rounds.push_back(movesLeft); }

  int wins = 0;
  // After a win the moves that are left turn into power-ups, in one or more rounds. Each entry is the number of moves
  // left when a round begins.
  std::vector<int> rounds;
};

void Win() {
  for (const GoalModelPtr& goal : Goals().GetUnfinishedTargets()) {
    Goals().AddToTargetItem(goal->match3targetItemType, goal->amount);
  }
}

void WinAsLevel(int level) {
  MyCandyLevelMaster::Instance->currentLevelNo = level;
  Win();
}

void AwaitSuccess(Game& game) {
  game.Until("the success is shown", [] { return State().IsSuccessShown(); }, 120);
}

int ExtraCoins() { return Goals().targetsItemView->extraCoinAmount; }

TEST(LastMove, WinsWhileTheLastPieceFliesAndLosesWithAGoalOpen) {
  PlayBoard(TwoMatches().Moves(1).Goal(Goal::RedColor, 3), [](Board& board) {
    MatchRed(board);
    board.game.Until("the moves are used", [] { return !Moves().CanMoveItem(); });
    EXPECT_FALSE(Goals().AreAllTargetsItemComplete());
    board.game.Until("it has ended", [] { return State().HasEnded(); });
    EXPECT_TRUE(State().IsComplete());

    board.Load(TwoMatches().Moves(1).Goal(Goal::RedColor, 4));
    MatchRed(board);
    board.game.Until("it has ended", [] { return State().HasEnded(); });
    EXPECT_EQ(State().BoardState(), BoardStateEnum::Fail);
    State().UnlockUserInterActions("Start");
    EXPECT_TRUE(State().IsUserInterActionLocked());
    Moves().AddMove(5, true);
    board.game.Until("play goes on", [] { return !State().IsUserInterActionLocked(); });
    EXPECT_EQ(board.game.Text("Stall/moves"), "5");
  });
}

TEST(LastMove, MovesThatComeDuringTheCascadeSaveTheLevel) {
  PlayBoard(TwoMatches().Moves(1), [](Board& board) {
    MatchRed(board);
    board.game.Until("the moves are used", [] { return !Moves().CanMoveItem(); });
    Moves().AddMove(2, false);
    board.game.Advance(4);
    EXPECT_EQ(State().BoardState(), BoardStateEnum::Unlocked);
    EXPECT_EQ(Moves().GetRemainingMoves(), 2);
  });
}

TEST(LastMove, IsJudgedWhenTheNextAreaLiesBeforeThePlayer) {
  const auto level = LevelPicture("r g r\n# # #\ng r g").With([](CandyLevelData& data) {
    data.multiBoardBase = {{1, 0, 0, 2, 0}, {2, 0, 2, 2, 2}};
  });
  PlayBoard(level, [](Board& board) {
    board.Settle();
    MyBoardManager::Instance->NextBoardArea();
    Moves().SetMovesLeft(0);
    Moves().TestCheck();
    board.game.Until("it has ended", [] { return State().HasEnded(); });
    EXPECT_FALSE(MyBoardManager::Instance->IsBoardMoving());
  });
}

TEST(Winning, IsReportedOnceDespiteOtherStateChanges) {
  const auto play = [](Board& board) {
    Events events;
    State().FailLevel();
    WinAsLevel(7);
    Moves().AddMove(1, false);
    State().ContinueLevel();
    AwaitSuccess(board.game);
    State().SkipEnding();
    board.game.Advance(2);
    EXPECT_TRUE(State().IsComplete());
    EXPECT_EQ(events.wins, 1);
    EXPECT_EQ(MyMockScoreManager::Instance->GetLevel(), 8);
  };
  PlayBoard(Field(5, 5).Moves(2), play, {.data = Player().Level(7)});
}

TEST(Winning, TheRewardOutlivesAKillDuringTheEndingAndIsPaidOnce) {
  const DataFolder data = Player().Level(2).Coins(100).Stars(0);
  Play({.data = data}, [](Game& game) {
    GameSteps::EnterLevel(game, 2);
    game.Until("play is open", [] { return !State().IsUserInterActionLocked(); });
    Win();
    const int moves = Moves().GetRemainingMoves();
    game.Until("the ending runs", [&] { return Moves().GetRemainingMoves() < moves; });
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 100);
    game.Prefs().Set("moves left", moves);
    game.Step();
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [](Game& game) {
      GameSteps::GoHome(game);
      EXPECT_EQ(MyMockScoreManager::Instance->GetLevel(), 3);
      // The level pays 30 coins, and one for each move that was left.
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 130 + game.Prefs().GetInt("moves left"));
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Star), 1);
    });
  }
}

TEST(Ending, IsLeftOutOnTheFirstLevel) {
  PlayBoard(Field(6, 5), [](Board& board) {
    Events events;
    WinAsLevel(1);
    AwaitSuccess(board.game);
    EXPECT_TRUE(events.rounds.empty());
    EXPECT_EQ(Moves().GetRemainingMoves(), 20);
  });
}

TEST(Ending, PlacesOnlyThePowerUpsThatWereTaughtAndKeepsTenCandies) {
  using enum DropItemType;
  PlayBoard(Field(6, 5), [](Board& board) {
    for (const int level : {2, 3, 4}) {
      board.Load(Field(6, 5).Moves(25));
      WinAsLevel(level);
      board.game.Until("the round is placed", [] { return Moves().GetRemainingMoves() == 5; }, 20);
      board.game.Advance(1.2);
      EXPECT_EQ(PowerUpSquares::Uncovered().size(), 20u);
      EXPECT_EQ(Moves().GetRemainingMoves(), 5);
      EXPECT_GT(board.Count(RocketHorizontal) + board.Count(RocketVertical), 0);
      EXPECT_EQ(board.Count(Propeller) > 0, level >= 3);
      EXPECT_EQ(board.Count(Bomb) > 0, level >= 4);
    }
    AwaitSuccess(board.game);
  });
}

TEST(Ending, TurnsMovesIntoCoinsWhereThereIsNoRoom) {
  PlayBoard(TwoMatches().Moves(7), [](Board& board) {
    WinAsLevel(5);
    AwaitSuccess(board.game);
    EXPECT_EQ(ExtraCoins(), 7);
  });
}

TEST(Ending, PaysForACoinThatIsStillInTheAir) {
  PlayBoard(TwoMatches().Moves(0), [](Board& board) {
    WinAsLevel(5);
    int coins = 0;
    const auto isShown = [&] {
      if (State().IsSuccessShown()) return true;
      const int flying = Goals().GetActiveCoinItemTweenAmount();
      if (flying == 0) Goals().CreateCoinItemTween(SquarePos{0, 0}, CoinGiverTypeEnum::Bomb);
      coins += Goals().GetActiveCoinItemTweenAmount() - flying;
      return false;
    };
    board.game.Until("the success is shown", isShown, 20);
    EXPECT_GT(coins, 0);
    EXPECT_EQ(ExtraCoins(), coins);
  });
}

TEST(Ending, ASkipPaysForMovesPowerUpsAndCoinsInTheAir) {
  for (const int level : {5, 30}) {
    PlayBoard(Field(8, 8).Moves(30), [&](Board& board) {
      WinAsLevel(level);
      board.game.Until("some are placed", [] { return Moves().GetRemainingMoves() < 25; }, 20);
      board.game.Tap("skip");
      Goals().CreateCoinItemTween(SquarePos{0, 0}, CoinGiverTypeEnum::Bomb);
      int left = 0;
      board.game.Until(
          "the success is shown",
          [&] {
            if (State().IsSuccessShown()) return true;
            left = Moves().GetRemainingMoves() + int(PowerUpSquares::Uncovered().size());
            return false;
          },
          20);
      EXPECT_EQ(ExtraCoins(), left + 1) << "level " << level;
      const int moves = Moves().GetRemainingMoves();
      board.game.Advance(2);
      EXPECT_EQ(Moves().GetRemainingMoves(), moves);
    });
  }
}

TEST(PowerUpSquares, SpreadOverTheColumns) {
  using Squares = std::vector<SquarePos>;
  const Squares wide{{0, 0}, {1, 0}, {8, 0}, {3, 1}, {8, 1}, {5, 1}};
  EXPECT_EQ(PowerUpSquares::Spread(wide, 3), (Squares{{0, 0}, {3, 1}, {8, 1}}));
  const Squares narrow{{1, 0}, {2, 0}, {1, 1}, {2, 1}};
  EXPECT_EQ(PowerUpSquares::Spread(narrow, 3), narrow);
  EXPECT_TRUE(PowerUpSquares::Spread(wide, 0).empty());
}

TEST(Start, ShowsTheGoalsBeforeInputAndTheSettingsOpen) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::EnterLevel(game, 2);
    const double opened = Clock::Now();
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("GoalsStartPanel")->IsActiveInTree());
    game.Tap("Settings/gear");
    game.Until("play is open", [] { return !State().IsUserInterActionLocked(); });
    EXPECT_NEAR(Clock::Now() - opened, 1.4, 0.1);

    Match3TutorialController::Instance->EndTutorials();
    game.Tap("Settings/gear");
    game.Tap("Settings/sound");
    EXPECT_FALSE(AudioManager::SFXOn());
  });
}

}  // namespace
