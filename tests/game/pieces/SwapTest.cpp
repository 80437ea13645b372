#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/ports/LiveEventsPort.h"
#include "tests/driver/BoardPlay.h"

namespace {

using enum DropItemType;

struct Reports : Tracked, LiveEventsPort {
  void DropDestroyedCallbacks(DropItemType type) override { destroyed.push_back(type); }
  void IncreaseWrongSwipeCount(GameStuckReasons reason) override { wrongSwipes.push_back(reason); }

  std::vector<DropItemType> destroyed;
  std::vector<GameStuckReasons> wrongSwipes;
};

TEST(Swap, TheShapeDecidesWhatIsBornOnTheMovedSquare) {
  struct Case {
    const char* picture;
    SquarePos from, to;
    DropItemType born;
    int redsLeft;
  };
  static const Case kCases[] = {
      {"g r b y\nr b r r", {1, 1}, {1, 0}, RocketVertical, 0},
      {"r g\nr b\ny r\nr g", {1, 1}, {0, 1}, RocketHorizontal, 0},
      {"r r g\nr b r", {2, 0}, {1, 0}, Propeller, 0},
      {"g r b y\nb r y g\nr g r r", {0, 0}, {1, 0}, Bomb, 0},
      {"g r b\nb r y\nr g r\ny r b", {1, 0}, {1, 1}, Bomb, 0},
      {"g b r y g\nr r b r r", {2, 1}, {2, 0}, MultiColorBooster, 0},
      {"g r b\nr b r", {1, 1}, {1, 0}, None, 0},
  };
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    for (const Case& test : kCases) {
      SCOPED_TRACE(test.picture);
      board.Load(LevelPicture(test.picture));
      Match3UserControls::Instance->OnSwap(test.from, test.to - test.from);
      board.game.Advance(0.25);
      EXPECT_EQ(board.Drop(test.to), test.born);
      board.Settle();
      EXPECT_EQ(board.Count(RedColor), test.redsLeft);
      EXPECT_EQ(Match3LimitsDataManager::Instance->GetBoardCount(RedColor), test.redsLeft);
      EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
    }
  });
}

TEST(Swap, ASwapWithoutAMatchComesBack) {
  PlayBoard(LevelPicture("r g b\ny p r"), [](Board& board) {
    Reports reports;
    LiveEventsPort::Provide(&reports);
    board.Swap({0, 0}, {1, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "y p r");
    EXPECT_EQ(Audio::TimesPlayed("board/swap-back"), 1);
    EXPECT_EQ(reports.wrongSwipes, std::vector{GameStuckReasons::Shuffle});
    EXPECT_TRUE(reports.destroyed.empty());
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0);
  });
}

TEST(Swap, TwoTapsSwapNeighboursOnlyAndASelectionRunsOut) {
  PlayBoard(LevelPicture("g r b\nr b r"), [](Board& board) {
    board.Press({0, 0});
    board.Press({1, 1});
    EXPECT_EQ(Match3UserControls::Instance->selectedPos, SquarePos::New(1, 1));
    board.game.Advance(3.1);
    EXPECT_FALSE(Match3UserControls::Instance->m_IsSelected);
    board.Press({1, 0});
    board.Press({1, 1});
    board.Settle();
    EXPECT_EQ(board.Row(0), "g b b");
  });
}

TEST(Swap, APieceThatReplacesAnotherTakesItOffTheCount) {
  PlayBoard(LevelPicture("r g b"), [](Board&) {
    DropCandyItemManager::Instance->CreatePowerBoost({0, 0}, Bomb, true, nullptr, nullptr);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetBoardCount(RedColor), 0);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetBoardCount(Bomb), 1);
  });
}

TEST(Swap, ASwipeAcrossARopeOnlyBumps) {
  PlayBoard(LevelPicture("g r+RopeDown b\nr b r"), [](Board& board) {
    board.Swap({1, 1}, {1, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "r b r");
    EXPECT_EQ(Audio::TimesPlayed("board/bump"), 1);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0);
  });
}

TEST(Swap, AQuickSecondSwipeCounts) {
  PlayBoard(LevelPicture("g r b # y b g\nr b r # b g b"), [](Board& board) {
    board.Swap({1, 1}, {1, 0});
    board.Swap({5, 1}, {5, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "g b b # y g g");
    EXPECT_EQ(Audio::TimesPlayed("board/match1"), 1);
    EXPECT_EQ(Audio::TimesPlayed("board/match2"), 1);
  });
}

TEST(Swap, EmptySquaresAndEdgesLeaveNothingLocked) {
  PlayBoard(LevelPicture("r . # ."), [](Board& board) {
    Match3UserControls& controls = *Match3UserControls::Instance;
    EXPECT_TRUE(controls.OnSwap({0, 0}, SquarePos::Right));
    board.Settle();
    EXPECT_EQ(board.Row(0), "r . # .");
    EXPECT_FALSE(controls.OnSwap({1, 0}, SquarePos::Left));
    controls.OnSwap({3, 0}, SquarePos::Left);
    board.ExpectNothingHeld();
    controls.OnSwap({0, 0}, SquarePos::Down);
    board.Settle();
    EXPECT_EQ(Audio::TimesPlayed("board/bump"), 1);
  });
}

}  // namespace
