#include "engine/draw/SkeletonView.h"
#include "engine/objects/Scenes.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/drops/collectibles/FlyAwayCopies.h"
#include "game/board/pieces/drops/collectibles/PenguineDropController.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"
#include "tests/game/board/pieces/Collect.h"

namespace {

constexpr SquarePos kFirst{0, 0};

int SeatedLadybugs() {
  int count = 0;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) count += square.HasRedBugOnCandy();
  return count;
}

void Blast(SquarePos square) { DropCandyItemManager::Instance->DestroyDropByPowerBoost(square, nullptr, nullptr); }

size_t LeavingCopies() {
  return Scenes::FindAll<LeafTeddyTweenMover>().size() + Scenes::FindAll<UpDownMoveEffectWithScale>().size();
}

TEST(ExitPieces, CountForTheirGoalOrElseFlyOffTheScreen) {
  struct Case {
    std::string piece;
    Goal goal;
    int counted;
    size_t copies;
  };
  const Case cases[] = {{"BlueCup", Goal::BlueCup, 1, 0},
                        {"Penguin", Goal::Penguin, 1, 0},
                        {"LeafAndTeddy", Goal::LeafAndTeddy, 1, 0},
                        {"Penguin", Goal::BlueCup, 0, 1},
                        {"LeafAndTeddy", Goal::BlueCup, 0, 1}};
  PlayBoard(LevelPicture("r"), [&](Board& board) {
    for (const Case& test : cases) {
      SCOPED_TRACE(test.piece);
      board.Load(LevelPicture(test.piece + " b g g\nr+exit r g+noShuffle r").Goal(test.goal, 2));
      board.Swap({3, 0}, {2, 0});
      board.game.Until("it has left", [&] { return board.At({0, 1}).IsEmpty() && board.At(kFirst).IsEmpty(); });
      board.game.Advance(0.1);
      EXPECT_EQ(LeavingCopies(), test.copies);
      EXPECT_EQ(Scenes::FindAll<LeafTeddyDropTweenUI>().size(), test.goal == Goal::LeafAndTeddy ? 1u : 0u);
      board.game.Advance(2);
      EXPECT_EQ(Collected(test.goal), test.counted);
      EXPECT_EQ(LeavingCopies(), 0u);
    }
  });
}

TEST(ExitPieces, AnswerATap) {
  PlayBoard(LevelPicture("BlueCup # LeafAndTeddy # Penguin"), [](Board& board) {
    for (const SquarePos square : {kFirst, SquarePos{2, 0}}) {
      // After the shorter pause the next tap comes while the piece still reacts to the last one.
      for (const float pause : {0.1f, 0.6f}) {
        board.Press(square);
        EXPECT_EQ(PieceAt(square).animator->State(), "FallStop");
        board.game.Advance(pause);
      }
    }
    board.Press({4, 0});
    const SkeletonView& doll = *dynamic_cast<PenguineDropController&>(PieceAt({4, 0})).spineToPlayAnimation;
    for (const std::string mood : {"Laugh", "Happy", "Hi", "Idle", "Happy"}) {
      EXPECT_EQ(doll.Current(0)->Name(), mood);
      board.game.Until("the next mood", [&] { return doll.Current(0)->Name() != mood; });
    }
  });
}

TEST(Candies, PlayTheTouchAnimationUnlessTheyAreLeaving) {
  PlayBoard(LevelPicture("r g"), [](Board& board) {
    Rest(board);
    board.Press(kFirst);
    EXPECT_EQ(PieceAt(kFirst).animator->State(), "Touch");
    DropCandyItemController& leaving = PieceAt({1, 0});
    Blast({1, 0});
    leaving.OnMouseDown();
    EXPECT_NE(leaving.animator->State(), "Touch");
  });
}

TEST(PinkFruit, FliesOnceEvenWhenItsHopIsCutShort) {
  PlayBoard(LevelPicture("F F").Legend("F", "PinkFruit+PinkJelly1").Goal(Goal::PinkFruit, 3), [](Board& board) {
    Rest(board);
    DropCandyItemController& fruit = PieceAt(kFirst);
    board.Hit(kFirst);
    board.Hit({1, 0});
    board.game.Until("it hops", [&] { return fruit.animator->State() == "PinkFruitDestroy"; });
    fruit.Clear();
    Rest(board);
    EXPECT_EQ(board.Row(0), ". .");
    EXPECT_EQ(Collected(Goal::PinkFruit), 2);
  });
}

TEST(Boomerang, MatchesItsColourAndThenStrikesATarget) {
  const auto level =
      LevelPicture("Boomerang6 FlyBalloon6 g r # # SimpleBox1").Goal(Goal::Boomerang, 2).Goal(Goal::SimpleBox, 1);
  PlayBoard(level, [](Board& board) {
    Rest(board);
    board.Swap({3, 0}, {2, 0});
    Rest(board);
    EXPECT_EQ(Collected(Goal::Boomerang), 1);
    EXPECT_EQ(Collected(Goal::SimpleBox), 1);
  });
}

std::string Column(Board& board, int height) {
  std::string words = board.Row(0);
  for (int row = 1; row < height; ++row) words += " " + board.Row(row);
  return words;
}

TEST(Balloons, RiseOneSquareAMove) {
  struct Case {
    std::string picture;
    Goal goal;
    std::string fromTheBottom;
  };
  const Case cases[] = {
      {"y\ng\nr\nFlyBalloon1", Goal::Balloon, "r FlyBalloon1 g y"},
      {"y\ng\nFlyBalloon2\nFlyBalloon1", Goal::Balloon, "FlyBalloon1 g FlyBalloon2 y"},
      {"y\ng\nSimpleBox1\nFlyBalloon1", Goal::Balloon, "FlyBalloon1 SimpleBox1 g y"},
      {"y\nFlyBalloon1\nr\ng", Goal::Balloon, "g r y ."},
      {"FlyBalloon1\ny\nr\ng", Goal::Balloon, "g r y ."},
      {"y\ng\nb+balloon+CrossRope1\nr+balloon", Goal::Balloon, "FlyBalloon6 b+CrossRope1 g y"},
      {"y\ng\nFlyBalloon1\nr+balloon", Goal::RedColor, "r FlyBalloon1 g y"},
  };
  PlayBoard(LevelPicture("r"), [&](Board& board) {
    for (const Case& test : cases) {
      board.Load(LevelPicture(test.picture).Goal(test.goal, 5));
      PassMove(board);
      EXPECT_EQ(Column(board, 4), test.fromTheBottom) << test.picture;
      EXPECT_EQ(Collected(test.goal), 0);
    }
  });
}

TEST(Balloons, QuickMovesBringAsManyAsPatientOnes) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const double pause : {3.0, 0.3}) {
      board.Load(LevelPicture("o\ny\ng\nb\np\nr+balloon").Goal(Goal::Balloon, 5));
      Rest(board);
      Lock cascade = BoardAnimationTrackMaster::Instance->Hold("elsewhere", board.game.Get<MyBoardManager>());
      for (int move = 0; move < 3; ++move) {
        AllBoardManagers::RegisterMove();
        board.game.Advance(pause);
      }
      board.game.Advance(2);
      EXPECT_EQ(Column(board, 6), "FlyBalloon4 b FlyBalloon6 g y o") << pause;
      cascade.Release();
      Rest(board);
    }
  });
}

TEST(Balloons, KeepTheBoardBusyUntilTheyHaveSettled) {
  PlayBoard(LevelPicture("y\ng\nr\nFlyBalloon1").Goal(Goal::Balloon, 5), [](Board& board) {
    board.Settle();
    AllBoardManagers::RegisterMove();
    int lockedFrames = 0;
    for (int frame = 0; frame < 60; ++frame) {
      board.game.Step(1);
      if (!MyBoardManager::Instance->IsLocked({0, 1})) continue;
      ++lockedFrames;
      EXPECT_TRUE(BoardAnimationTrackMaster::Instance->IsAnyPlaying());
    }
    EXPECT_GT(lockedFrames, 0);
  });
}

TEST(Balloons, OneThatIsBlownUpWhileRisingLeavesNoLock) {
  PlayBoard(LevelPicture("y\ng\nFlyBalloon1").Goal(Goal::Balloon, 5), [](Board& board) {
    board.Settle();
    AllBoardManagers::RegisterMove();
    board.game.Advance(0.05);
    Blast({0, 1});
    Rest(board);
    EXPECT_EQ(Column(board, 3), "g y .");
  });
}

TEST(Jar, LetsOneLadybugOutForEachHit) {
  const auto level = LevelPicture("JarRedBug4 # o # y # o+CrossRope1 # g").Goal(Goal::JarRedBug, 5);
  PlayBoard(level, [](Board& board) {
    Rest(board);
    board.Hit(kFirst, Source::Neighbor);
    board.Hit(kFirst, Source::DropDestroy);
    Rest(board);
    EXPECT_TRUE(board.At({2, 0}).HasRedBugOnCandy());
    EXPECT_TRUE(JarRedBugManager::Instance->IsJarRedBugLevel);

    // The second hit cuts the animation of the first one short, and there is no candy left for its ladybug.
    board.Hit(kFirst);
    board.Hit(kFirst, Source::Merge);
    Rest(board);
    EXPECT_EQ(SeatedLadybugs(), 2);
    EXPECT_EQ(Collected(Goal::JarRedBug), 1);

    board.Hit(kFirst);
    Blast({2, 0});
    Rest(board);
    EXPECT_TRUE(board.At(kFirst).IsEmpty());
    EXPECT_EQ(Collected(Goal::JarRedBug), 3);
  });
}

TEST(Jar, ALadybugWithoutASeatFliesToTheGoal) {
  PlayBoard(LevelPicture("JarRedBug1 # o+noLadybug").Goal(Goal::JarRedBug, 2), [](Board& board) {
    Rest(board);
    board.Hit(kFirst);
    Rest(board);
    EXPECT_EQ(Collected(Goal::JarRedBug), 1);

    board.Load(LevelPicture("JarRedBug1 # o").Goal(Goal::JarRedBug, 2));
    Rest(board);
    board.Hit(kFirst);
    board.game.Advance(0.2);
    DropCandyItemManager::Instance->CreatePowerBoost({2, 0}, DropItemType::Bomb, true, nullptr, nullptr);
    Rest(board);
    EXPECT_EQ(Collected(Goal::JarRedBug), 1);
  });
}

TEST(Jar, LadybugsCountOnlyWhenTheirCandyLeavesDuringPlay) {
  const auto level = LevelPicture("o # o").Goal(Goal::JarRedBug, 2);
  PlayBoard(level, [&](Board& board) {
    for (const SquarePos square : {kFirst, SquarePos{2, 0}}) PieceAt(square).TurnOnBug();
    for (const bool isShown : {false, true}) MyBoardManager::Instance->Match3Roots->SetActive(isShown);
    Rest(board);
    EXPECT_EQ(SeatedLadybugs(), 2);
    DropCandyItemManager::Instance->CreatePowerBoost(kFirst, DropItemType::Bomb, true, nullptr, nullptr);
    Rest(board);
    EXPECT_EQ(Collected(Goal::JarRedBug), 1);

    board.Load(level);
    Rest(board);
    EXPECT_EQ(SeatedLadybugs(), 0);
    EXPECT_EQ(Collected(Goal::JarRedBug), 0);
  });
}

TEST(Jar, ALadybugOnItsWayHoldsTheArea) {
  const auto level = LevelPicture("JarRedBug1 g b y\n # # # #\n JarRedBug1 g o y")
                         .Goal(Goal::JarRedBug, 2)
                         .Goal(Goal::RedColor, 9)
                         .With([](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 3, 0}, {2, 0, 2, 3, 2}}; });
  PlayBoard(level, [&](Board& board) {
    // Makes the game check its goals when the jar has just broken, or while the ladybug flies. The area must not end
    // then.
    for (const double later : {0.0, 0.3}) {
      board.Load(level);
      Rest(board);
      board.Hit(kFirst);
      board.game.Advance(later);
      EXPECT_EQ(SeatedLadybugs(), 0);
      Match3MyTargetItemManager::Instance->AddToTargetItem(Goal::RedColor, 1);
      Rest(board);
      EXPECT_EQ(MyBoardManager::Instance->activeBoardAreaIndex, 1);
    }
    EXPECT_EQ(SeatedLadybugs(), 1);
    Blast({2, 0});
    Rest(board);
    EXPECT_EQ(MyBoardManager::Instance->activeBoardAreaIndex, 2);
  });
}

}  // namespace
