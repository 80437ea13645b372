#include "engine/objects/Scenes.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/CoinItemBaseView.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/clock/ClockManager.h"
#include "game/board/pieces/obstacles/clock/ClockObstacleController.h"
#include "game/board/pieces/obstacles/clock/ClockObstacleView.h"
#include "game/board/pieces/obstacles/eggs/ChickenEggFlyObstacleController.h"
#include "tests/game/board/pieces/Collect.h"

namespace {

using enum ObstacleItemType;

constexpr SquarePos kFirst{0, 0};
constexpr SquarePos kSecond{1, 0};

Lock KeepBusy(Board& board) {
  return BoardAnimationTrackMaster::Instance->Hold("a long cascade", board.game.Get<MyBoardManager>());
}

int Coins() { return Scenes::FindOne<CoinItemBaseView>()->amount; }

TEST(Chest, GivesOneCoinForEachOpening) {
  PlayBoard(LevelPicture("ChestObstacle1 ChestObstacle2").Goal(Goal::CoinObstacle, 1), [](Board& board) {
    Rest(board);
    const int before = Coins();
    for (int hit = 0; hit < 2; ++hit) {
      board.Hit(kFirst, Source::Neighbor);
      board.Hit(kSecond, Source::Neighbor);
      Rest(board);
    }
    const int worth = Coins() - before;
    EXPECT_GT(worth, 0);
    EXPECT_EQ(board.Row(0), "ChestObstacle3 ChestObstacle2");
    PassMove(board);
    EXPECT_EQ(board.Row(0), "ChestObstacle2 ChestObstacle1");

    // Two moves pass during a hit, and the second one closes the chest that was hit. Its coin must still be paid, and
    // no animation key may be left.
    Lock busy = KeepBusy(board);
    board.Hit(kSecond);
    AllBoardManagers::RegisterMove();
    AllBoardManagers::RegisterMove();
    EXPECT_EQ(board.Row(0), "ChestObstacle1 ChestObstacle2");
    busy.Release();
    Rest(board);
    EXPECT_EQ(board.Row(0), "ChestObstacle2 ChestObstacle1");
    EXPECT_EQ(Coins() - before, 2 * worth);

    board.Hit(kFirst, Source::Mallet);
    Rest(board);
    EXPECT_EQ(board.Obstacle(kFirst), ChestObstacle1);
    EXPECT_EQ(Coins() - before, 2 * worth);
  });
}

TEST(DiamondRing, MustBeHitAgainWithinAMove) {
  PlayBoard(LevelPicture("DiamondRing2 DiamondRing2").Goal(Goal::DiamondRing, 2), [](Board& board) {
    Rest(board);
    for (const SquarePos ring : {kFirst, kFirst, kSecond}) board.Hit(ring, Source::Neighbor);
    PassMove(board);
    EXPECT_EQ(board.Row(0), "DiamondRing1 DiamondRing1") << "the move that opened them does not count";

    Lock busy = KeepBusy(board);
    AllBoardManagers::RegisterMove();
    board.game.Advance(1);
    board.Hit(kFirst);
    busy.Release();
    Rest(board);
    EXPECT_EQ(board.Row(0), ". DiamondRing2");
    EXPECT_EQ(Collected(Goal::DiamondRing), 1);
  });
}

TEST(DiamondRing, ClosesOnABusyBoardAtTheSecondMoveAndOnlyForItsGoal) {
  PlayBoard(LevelPicture("DiamondRing1").Goal(Goal::DiamondRing, 1), [](Board& board) {
    Lock busy = KeepBusy(board);
    for (const ObstacleItemType expected : {DiamondRing1, DiamondRing2}) {
      AllBoardManagers::RegisterMove();
      board.game.Advance(0.4);
      EXPECT_EQ(board.Obstacle(kFirst), expected);
    }
    busy.Release();

    board.Load(LevelPicture("DiamondRing1"));
    PassMove(board);
    EXPECT_EQ(board.Obstacle(kFirst), DiamondRing1);
  });
}

TEST(LetterBox, GivesALetterForEachOpeningUntilTheGoalIsMet) {
  const auto level = LevelPicture("LetterBoxCandy2 LetterBoxCandy1").Goal(Goal::LetterBox, 2).Goal(Goal::RedColor, 9);
  PlayBoard(level, [&](Board& board) {
    Rest(board);
    board.Hit(kSecond, Source::Neighbor);
    board.Hit(kFirst, Source::DropDestroy);
    board.Hit(kFirst, Source::Merge);
    board.game.Advance(0.2);
    PassMove(board);
    EXPECT_EQ(board.Row(0), "LetterBoxCandy3 LetterBoxCandy1") << "it rests for two seconds";
    EXPECT_EQ(Collected(Goal::LetterBox), 1);
    board.game.Advance(1);
    PassMove(board);
    EXPECT_EQ(board.Row(0), "LetterBoxCandy1 LetterBoxCandy1");

    board.Hit(kFirst);
    board.game.Advance(3);
    PassMove(board);
    EXPECT_EQ(Collected(Goal::LetterBox), 2);
    EXPECT_EQ(board.Row(0), "LetterBoxCandy3 LetterBoxCandy3");
    EXPECT_EQ(ObstacleAt(kSecond).obstacleAnimator->State(), "LetterBoxClose_idle");

    board.Load(level);
    Rest(board);
    board.Hit(kSecond);
    Rest(board);
    EXPECT_EQ(Collected(Goal::LetterBox), 1) << "the next level's boxes work again";
  });
}

TEST(LetterBox, OpensForAPlayerWhoNeverLetsTheBoardRest) {
  PlayBoard(LevelPicture("LetterBoxCandy1").Goal(Goal::LetterBox, 2), [](Board& board) {
    Rest(board);
    board.Hit(kFirst);
    board.game.Advance(0.5);
    const Lock busy = KeepBusy(board);
    for (const ObstacleItemType expected : {LetterBoxCandy3, LetterBoxCandy1}) {
      AllBoardManagers::RegisterMove();
      board.game.Advance(0.9);
      EXPECT_EQ(board.Obstacle(kFirst), expected);
    }
    board.game.Advance(0.5);
    board.Hit(kFirst);
    board.game.Advance(1);
    EXPECT_EQ(Collected(Goal::LetterBox), 2);
  });
}

TEST(Eggs, HatchTogetherAndLeaveNothingBehind) {
  const auto level = LevelPicture("g b y\nE E E").Legend("E", "p+ChickenFlyBird1");
  PlayBoard(level, [&](Board& board) {
    for (int round = 0; round < 2; ++round) {
      Rest(board);
      board.Hit({2, 0}, Source::Neighbor);
      board.Hit(kFirst);
      board.Hit(kSecond, Source::DropDestroy);
      Rest(board);
      board.Hit(kFirst, Source::Mallet);
      Rest(board);
      EXPECT_EQ(board.Count(ChickenFlyBird2), 2);

      const Lease<GameObject> pieceInEgg = &PieceAt({2, 0}).Object();
      board.Hit({2, 0});
      board.game.Advance(0.05);
      EXPECT_EQ(board.Row(0), ". . .");
      EXPECT_FALSE(pieceInEgg->IsActive());
      board.game.Advance(2.5);
      EXPECT_EQ(board.Row(0), "g b y");
      EXPECT_FALSE(pieceInEgg);
      EXPECT_TRUE(Scenes::FindAll<ChickenEggFlyObstacleController>().empty());
      board.Load(level);
    }
  });
}

TEST(Eggs, OfALaterAreaAreCountedThere) {
  const auto level = LevelPicture("E E\nE g").Legend("E", "ChickenFlyBird1").With([](CandyLevelData& data) {
    data.multiBoardBase = {{1, 0, 0, 1, 0}, {2, 0, 1, 1, 1}};
  });
  PlayBoard(level, [](Board& board) {
    Rest(board);
    board.Hit(kFirst);
    Rest(board);
    EXPECT_EQ(board.Row(0), ". g");
    MyBoardManager::Instance->NextBoardArea();
    Rest(board);
    board.Hit({0, 1});
    Rest(board);
    EXPECT_EQ(board.Row(1), "ChickenFlyBird2 ChickenFlyBird1");
    board.Hit({1, 1});
    Rest(board);
    EXPECT_EQ(board.Row(1), ". .");
  });
}

TEST(Clock, YieldsOnlyToTwoBlowsOfTheMallet) {
  const auto level = LevelPicture("Clock1").Goal(Goal::Clock, 2);
  PlayBoard(level, [&](Board& board) {
    for (int round = 0; round < 2; ++round) {
      const std::pair<Source, ObstacleItemType> blows[] = {
          {Source::PowerBoost, Clock1}, {Source::Neighbor, Clock1}, {Source::Mallet, Clock2}, {Source::Mallet, None}};
      for (const auto& [source, left] : blows) {
        Rest(board);
        board.Hit(kFirst, source);
        EXPECT_EQ(board.Obstacle(kFirst), left);
      }
      board.Settle();
      EXPECT_EQ(Collected(Goal::Clock), 1);
      board.Load(level);
    }
  });
}

TEST(Clock, TurnsAQuarterWhenItsManagerIsToldOfAMove) {
  PlayBoard(LevelPicture("Clock1+turn:2"), [](Board& board) {
    using Side = ClockDirection2;
    auto& clock = ObstacleAt<ClockObstacleController>(kFirst);
    PassMove(board);
    board.game.Advance(4);
    const std::pair<Side, Side> hands[] = {
        {Side::Right, Side::Up}, {Side::Down, Side::Right}, {Side::Left, Side::Down}, {Side::Up, Side::Left}};
    for (const auto& [spoon, fork] : hands) {
      EXPECT_EQ(clock._view->_CurrentSpoonRotation, spoon);
      EXPECT_EQ(clock.OnNeighbourImpact(fork), Clock3);
      EXPECT_EQ(clock.OnNeighbourImpact(spoon), None);
      ClockManager::Instance->RegisterMove();
      board.game.Advance(4);
    }
  });
}

TEST(PerMoveKinds, ChangeOnlyAfterTheSwipesOwnMatchHasHitThem) {
  struct Case {
    std::string kind;
    Goal goal;
    ObstacleItemType afterTheMove;
    int collected;
  };
  const Case cases[] = {{"DiamondRing2", Goal::DiamondRing, DiamondRing1, 0},
                        {"DiamondRing1", Goal::DiamondRing, None, 1},
                        {"LetterBoxCandy1", Goal::LetterBox, LetterBoxCandy3, 1},
                        {"LetterBoxCandy3", Goal::LetterBox, LetterBoxCandy1, 0},
                        {"JarRedBug2", Goal::JarRedBug, JarRedBug1, 1},
                        {"ChickenFlyBird1", Goal::BlueColor, None, 0}};
  const auto play = [](Board& board) {
    Rest(board);
    board.Swap({4, 0}, {3, 0});
    Rest(board);
  };
  PlayBoard(LevelPicture("ChestObstacle1 r r g r").Goal(Goal::CoinObstacle, 1), [&](Board& board) {
    const int before = Coins();
    play(board);
    EXPECT_GT(Coins(), before);
    EXPECT_EQ(board.Obstacle(kFirst), ChestObstacle2);
    for (const Case& test : cases) {
      board.Load(LevelPicture(test.kind + " r r g r").Goal(test.goal, 5));
      play(board);
      EXPECT_EQ(board.Obstacle(kFirst), test.afterTheMove) << test.kind;
      EXPECT_EQ(Collected(test.goal), test.collected) << test.kind;
    }
  });
}

TEST(PerMoveKinds, WaitForThePowerUpThatTheMoveFired) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const std::string powerUp : {"H", "B", "P", "M"}) {
      board.Load(LevelPicture(powerUp + " DiamondRing1 # g\nb g # y").Goal(Goal::DiamondRing, 5));
      Rest(board);
      board.Press({0, 1});
      board.game.Advance(0.15);
      EXPECT_NE(board.Obstacle({1, 1}), DiamondRing2) << powerUp;
      Rest(board);
    }
  });
}

}  // namespace
