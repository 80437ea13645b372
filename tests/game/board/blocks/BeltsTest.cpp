#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/board/blocks/portals/MyCandyPortalController.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/game/board/blocks/Machines.h"

namespace {

// A level with belts. "r>" is a red candy on a belt that runs to the right.
LevelPicture Belts(const std::string& picture) {
  LevelPicture level(picture);
  for (const std::string piece : {"r", "g", "b", "y", "p", "."}) {
    for (const auto& [sign, way] : {std::pair{"^", "Up"}, {">", "Right"}, {"v", "Down"}, {"<", "Left"}})
      level.Legend(piece + sign, piece + "+TransporterObstacle" + way);
  }
  return level;
}

// A level with a belt of four squares along the lowest row. Its ends are joined by a pair of portals, so it is a loop.
LevelPicture GatedBelt(const std::string& picture) {
  return Belts(picture).With([](CandyLevelData& level) { level.transporterObstaclePortals = {{1, 0, 0}, {1, 3, 0}}; });
}

void WaitForBelts(Board& board) {
  board.game.Until("the belts stand",
                   [] { return !TransporterObstacleManager::Instance->IsAnyTransporterObstacleMoveIsWaiting(); });
  board.Settle();
}

void Step(Board& board, int moves = 1) {
  for (int move = 0; move < moves; ++move) TransporterObstacleManager::Instance->RegisterMove();
  WaitForBelts(board);
}

std::string Rows(Board& board) { return board.Row(1) + " / " + board.Row(0); }

void ExpectObjectsOnTheirSquares() {
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const GameObject* const item = DropCandyItemContainerController::Instance->GetContainerObject(square);
    if (!item) continue;
    const Vec2 point = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square.pos);
    EXPECT_NEAR(item->Position().x, point.x, 0.01) << square.pos;
    EXPECT_NEAR(item->Position().y, point.y, 0.01) << square.pos;
    EXPECT_NEAR(item->LocalScale().x, 1, 0.01) << square.pos;
  }
}

TEST(Belts, ALoopCarriesOneSquareAfterEachMoveOfThePlayer) {
  PlayBoard(Belts("r> gv # p p y p\nb^ y< # r r g r"), [](Board& board) {
    board.Swap({6, 1}, {5, 1});
    board.game.Advance(0.5);
    EXPECT_TRUE(Match3GameplayStateManager::Instance->IsUserInterActionLocked());
    WaitForBelts(board);
    EXPECT_EQ(Rows(board), "b r # . . . y / y g # r r g r");
    board.Swap({6, 0}, {5, 0});
    board.game.Advance(0.5);
    WaitForBelts(board);
    EXPECT_EQ(Rows(board).substr(0, 3), "y b");
    ExpectObjectsOnTheirSquares();
  });
}

TEST(Belts, UnlockTheBoardAsSoonAsTheirStepEnds) {
  PlayBoard(Belts("r> gv y r r p p y p\nb^ y< g b y g b g b"), [](Board& board) {
    const auto isLocked = [] { return Match3GameplayStateManager::Instance->IsUserInterActionLocked(); };
    board.Swap({8, 1}, {7, 1});
    board.game.Until("they hold the board", isLocked);
    const double start = Clock::Now();
    board.game.Until("they run", [] { return MyBoardManager::Instance->IsLocked({0, 0}); });
    board.Swap({2, 1}, {3, 1});
    board.game.Until("they let go", [&] { return !isLocked(); });
    EXPECT_LT(Clock::Now() - start, 0.8);
    WaitForBelts(board);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 1);
  });
}

TEST(Belts, AWinningMoveGetsNoStepAndDoesNotHoldUpTheEnding) {
  PlayBoard(Belts("r> gv # p p y p\nb^ y< # r r g r").Moves(1).Goal(Match3TargetItemEnum::PurpleColor, 3),
            [](Board& board) {
              board.Swap({6, 1}, {5, 1});
              board.game.Until("it is won", [] { return Match3GameplayStateManager::Instance->IsComplete(); });
              WaitForBelts(board);
              EXPECT_EQ(board.Row(1).substr(0, 3), "r g");
            });
}

TEST(Belts, TheStepAfterTheLastMoveCanStillWin) {
  PlayBoard(GatedBelt("p p y p\nr> r> g> r>").Moves(1).Goal(Match3TargetItemEnum::RedColor, 3), [](Board& board) {
    board.Swap({2, 1}, {3, 1});
    board.game.Until("it is won", [] { return Match3GameplayStateManager::Instance->IsComplete(); });
  });
}

TEST(Belts, MovesInQuickSuccessionQueueOnlyWhenAllowedTo) {
  PlayBoard(Belts("r> gv\nb^ y<"), [](Board& board) {
    Step(board, 2);
    EXPECT_EQ(Rows(board), "b r / y g");
    TransporterObstacleManager::Instance->onlyAllowOneMoveAtTime = false;
    Step(board, 3);
    EXPECT_EQ(Rows(board), "r g / b y");
  });
}

TEST(Belts, OpenAndLockedOnesStandWhileTheOthersMove) {
  PlayBoard(Belts("r> gv r> gv p> y>\nb^ y< b^ y< g p"), [](Board& board) {
    const Lock lock = MyBoardManager::Instance->HoldSquare({0, 0}, "Test", MyBoardManager::Instance);
    TransporterObstacleManager::Instance->RegisterMove();
    board.game.Advance(2);
    EXPECT_EQ(Rows(board), "r g b r p y / b y y g g p");
  });
}

TEST(Belts, GatesCloseALoopAndWhatArrivesMayMatch) {
  PlayBoard(GatedBelt("r> .> g> b>"), [&](Board& board) {
    Step(board);
    EXPECT_EQ(board.Row(0), "b r . g");
    ExpectObjectsOnTheirSquares();
    board.Load(GatedBelt("r> r> g> r>"));
    Step(board);
    EXPECT_EQ(board.Row(0), ". . . g");
  });
}

TEST(Belts, ALevelThatIsRestartedDuringAStepMovesAgain) {
  const LevelPicture level = Belts("r> gv\nb^ y<");
  PlayBoard(level, [level](Board& board) {
    TransporterObstacleManager::Instance->RegisterMove();
    board.game.Advance(0.5);
    board.Load(level);
    Step(board);
    EXPECT_EQ(Rows(board), "b r / y g");
    EXPECT_FALSE(Match3BoardGravityController::Instance->deActivateGravity());
  });
}

TEST(Portals, ShowTheirEndsAndLetPiecesThrough) {
  const LevelPicture level =
      LevelPicture("r # p\ng # SimpleBox1").With([](CandyLevelData& data) { data.candyPortalData = {{0, 0, 2, 1}}; });
  PlayBoard(level, [](Board& board) {
    const std::vector<MyCandyPortalController*> ends = Scenes::FindAll<MyCandyPortalController>(false);
    ASSERT_EQ(ends.size(), 2u);
    for (const MyCandyPortalController* const end : ends) {
      const bool isIn =
          MyBoardManager::Instance->RealPositionToSquarePosition(end->Object().Position().XY()).SquareCol == 0;
      EXPECT_EQ(end->candyPortalView->inObj->IsActive(), isIn);
      EXPECT_EQ(end->candyPortalView->outObj->IsActive(), !isIn);
      EXPECT_EQ(end->candyPortalModel.ToString(), "[[0,0],[2,1]]");
    }
    board.game.Advance(0.6);
    board.Hit({2, 0});
    board.Settle();
    EXPECT_EQ(Rows(board), ". # g / r # p");
  });
}

}  // namespace
