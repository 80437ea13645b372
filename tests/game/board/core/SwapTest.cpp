#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/input/InputFeed.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/ports/BoardEventsPort.h"
#include "tests/driver/BoardPlay.h"

namespace {

using enum DropItemType;

struct Reports : Tracked, BoardEventsPort {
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
    BoardEventsPort::StandIn(&reports);
    board.Swap({0, 0}, {1, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "y p r");
    EXPECT_EQ(Audio::TimesPlayed("board/swap"), 1) << "and its way back has a sound of its own";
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

TEST(Swap, TheOtherThumbMaySwipeWhileTheFirstStillLiesThere) {
  PlayBoard(LevelPicture("g r b # y b g\nr b r # b g b"), [](Board& board) {
    const auto swipe = [&](Square from, Square to, int finger) {
      InputFeed::Press(board.game.PointOf(from), finger);
      board.game.Step();
      InputFeed::Move(board.game.PointOf(to), finger);
      board.game.Advance(0.1);
    };
    swipe({1, 1}, {1, 0}, 0);
    swipe({5, 1}, {5, 0}, 1);
    InputFeed::Release(board.game.PointOf(Square{1, 0}), 0);
    InputFeed::Release(board.game.PointOf(Square{5, 0}), 1);
    board.Settle();
    EXPECT_EQ(board.Row(0), "g b b # y g g");
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 2);
  });
}

TEST(Swap, AThumbThatRestsOnTheBoardGivesWayToTheOther) {
  PlayBoard(LevelPicture("g r b # b\nr b r # H"), [](Board& board) {
    const Vec2 thumb = board.game.PointOf(Square{4, 0});
    InputFeed::Press(thumb, 1);
    board.game.Advance(0.5);
    board.Swap({1, 1}, {1, 0});
    InputFeed::Release(thumb, 1);
    board.Settle();
    EXPECT_EQ(board.Row(0), "g b b # H");
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1) << "and lifting the thumb fires nothing";
  });
}

TEST(Swap, AFingerThatHasSwappedFiresNothingWhenItLifts) {
  PlayBoard(LevelPicture("r g H+RopeRight b"), [](Board& board) {
    const auto expectUnfired = [&](const char* gesture) {
      board.Settle();
      board.game.Advance(0.6);
      EXPECT_EQ(board.Drop({2, 0}), RocketHorizontal) << gesture;
      EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0) << gesture;
    };
    board.Swap({0, 0}, {2, 0});
    expectUnfired("a swipe that runs on over the rocket");
    board.Swap({3, 0}, {2, 0});
    expectUnfired("a swipe that the rope refuses");
    board.Press({3, 0});
    board.Press({2, 0});
    expectUnfired("the second of two taps");

    board.Press({2, 0});
    board.Settle();
    EXPECT_EQ(board.Count(RocketHorizontal), 0);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
  });
}

TEST(Swap, APressRightAfterASwipeMayBeginTheNext) {
  PlayBoard(LevelPicture("r g b y\np b V r"), [](Board& board) {
    board.Swap({0, 1}, {0, 0});
    board.Swap({2, 0}, {3, 0});
    board.Settle();
    EXPECT_EQ(board.Count(YellowColor), 0) << "the rocket fired where it was pressed";
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
  });
}

TEST(Swap, ADragLeavesNothingSelectedForTheNextPress) {
  PlayBoard(LevelPicture("g r+RopeDown b\nr b r"), [](Board& board) {
    for (const SquarePos refused : {SquarePos(1, 0), SquarePos(2, 0)}) {
      board.Swap({1, 1}, refused);
      board.Press({0, 1});
      board.Settle();
      EXPECT_EQ(Audio::TimesPlayed("board/swap"), 0);
      Match3UserControls::Instance->TerminateSelection();
    }
  });
}

TEST(Swap, AFlickSwapsAndASlantingDragFiresNothing) {
  PlayBoard(LevelPicture("g r b\nr b r\ny y V"), [](Board& board) {
    const auto flick = [&](Square from, Square to) {
      InputFeed::Press(board.game.PointOf(from));
      board.game.Step();
      InputFeed::Release(board.game.PointOf(to));
      board.game.Step();
    };
    flick({1, 1}, {2, 0});
    board.Swap({1, 1}, {2, 0});
    board.Settle();
    EXPECT_EQ(board.Drop({2, 0}), RocketVertical);
    flick({1, 2}, {1, 1});
    board.Settle();
    EXPECT_EQ(board.Count(RedColor), 0);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
  });
}

TEST(Swap, ShortAndSlantingDragsSwapNothing) {
  PlayBoard(LevelPicture("g r b\nr b r"), [](Board& board) {
    const Vec2 start = board.game.PointOf(Square{1, 1});
    const Vec2 down = board.game.PointOf(Square{1, 0}) - start;
    board.game.Drag(start, start + down * 0.4f);
    board.Swap({1, 1}, {2, 0});
    EXPECT_EQ(Audio::TimesPlayed("board/swap"), 0);
    board.game.Drag(start, start + down * 0.49f);
    board.Settle();
    EXPECT_EQ(Audio::TimesPlayed("board/swap"), 1);
    EXPECT_EQ(board.Count(RedColor), 0);
  });
}

TEST(Swap, APowerUpFiresAndItsPartnerMatchesForOneMove) {
  PlayBoard(LevelPicture("g r b\nr V r"), [](Board& board) {
    board.Swap({1, 0}, {1, 1});
    board.Settle();
    EXPECT_EQ(board.Row(0), "g . b");
    EXPECT_EQ(board.Row(1), ". . .");
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
  });
}

TEST(Swap, AMultiColorBoosterLeavesThePowerUpOfItsPartnersMatch) {
  PlayBoard(LevelPicture("g r b y r\nr M r r p"), [](Board& board) {
    board.Swap({1, 0}, {1, 1});
    board.Settle();
    EXPECT_EQ(board.Row(0), "g V b y p");
    EXPECT_EQ(board.Row(1), ". . . . .");
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetBoardCount(RedColor), 0);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);

    board.Load(LevelPicture("M BlueCup r"));
    board.Swap({0, 0}, {1, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "M BlueCup r");
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0);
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
