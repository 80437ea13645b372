#include <gtest/gtest.h>

#include "engine/objects/GameObject.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/ports/BoardEventsPort.h"
#include "tests/driver/BoardPlay.h"

namespace {

using Done = Callback<>;

DropCandyItemManager& Drops() { return *DropCandyItemManager::Instance; }

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

struct Diary : Tracked, BoardEventsPort {
  Done Note(char letter) {
    return {this, [this, letter] { text += letter; }};
  }
  void DropDestroyedCallbacks(DropItemType) override { text += 'x'; }

  std::string text;
};

TEST(Removal, EveryRemovalCallsBackOnceEvenOnAnEmptySquare) {
  static const std::function<void(SquarePos, Done, Done)> kWays[] = {
      [](SquarePos at, Done near, Done done) { Drops().RemoveDropCandy(at, near, done, true); },
      [](SquarePos at, Done near, Done done) { Drops().RemoveDropCandys({&at, 1}, near, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyDropByPowerBoost(at, near, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyPinkFruit(at, near, nullptr, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyDropByMultiColorBooster(at, near, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyDropByRocket(*at.squareItemModel(), 1, 0, near, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyDropCandyByBomb(2, {2, 0}, at, near, done); },
      [](SquarePos at, Done near, Done done) { Drops().DestroyDropCandyByBomb(9, {2, 0}, at, near, done); },
      [](SquarePos at, Done near, Done done) {
        Drops().DestroyDropByMultiColorBoosterMultiColorBooster({2, 0}, at, near, done);
      },
  };
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    for (const auto& remove : kWays) {
      SCOPED_TRACE(&remove - kWays);
      board.Load(LevelPicture("r g b"));
      Diary diary;
      BoardEventsPort::StandIn(&diary);
      remove({0, 0}, diary.Note('n'), diary.Note('c'));
      EXPECT_TRUE(board.At({0, 0}).IsEmpty());
      EXPECT_EQ(diary.text, "x");
      board.Settle();
      remove({0, 0}, diary.Note('N'), diary.Note('C'));
      EXPECT_EQ(diary.text, "xncNC");
      EXPECT_EQ(Containers().containerItemRoot->ChildCount(), 2);
    }
  });
}

TEST(Removal, APieceThatABombOnlyShakesIsNotReported) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    Diary diary;
    BoardEventsPort::StandIn(&diary);
    Containers().GetDropController({0, 0})->AnimateBombStagesDestroy(3, false, {2, 0}, {0, 0}, diary.Note('n'),
                                                                     diary.Note('c'));
    board.Settle();
    EXPECT_EQ(diary.text, "nc");
    EXPECT_EQ(board.Row(0), "r g b");
  });
}

TEST(Removal, AFallThatIsCutShortStillAnswersEachCallbackOnce) {
  PlayBoard(LevelPicture("r\n."), [](Board& board) {
    Diary diary;
    DropCandyItemContainerHandler& handler = *Containers().GetContainerController({0, 1});
    handler.AnimateTo({{0, 1}, {0, 0}}, diary.Note('n'), diary.Note('c'), diary.Note('m'));
    handler.PrepareAnimation();
    EXPECT_EQ(diary.text, "mc");
    board.ExpectNothingHeld();
    board.game.Advance(1);
    EXPECT_EQ(diary.text, "mcn");
  });
}

TEST(Birth, ASquareTellsOfPiecesMadeOnItUntilTheNextLevel) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    Diary diary;
    Drops().OnSpawnZone[{0, 0}] = diary.Note('s');
    for (const int col : {0, 1}) Drops().CreatePowerBoost({col, 0}, DropItemType::Bomb, true, nullptr, nullptr);
    board.Load(LevelPicture("r g b"));
    EXPECT_EQ(diary.text, "s");
  });
}

TEST(Removal, APlusOfFiveClearsOnlyThree) {
  PlayBoard(LevelPicture("g r b\nr r r\ny r p"), [](Board& board) {
    EXPECT_TRUE(Match3BoardTemplatesManager::Instance->CheckLocalMatch({1, 1}));
    board.Settle();
    EXPECT_EQ(board.Count(DropItemType::RedColor), 2);
    EXPECT_EQ(board.Count(DropItemType::Bomb), 0);
  });
}

TEST(Removal, ALevelThatIsLeftInMidCascadeLeavesNothingBehind) {
  PlayBoard(LevelPicture("g r b y\nr b r r").Refilled(), [](Board& board) {
    board.Swap({1, 1}, {1, 0});
    board.game.Advance(0.55);
    board.Load(LevelPicture("r g b"));
    board.game.Advance(2);
    EXPECT_EQ(board.Row(0), "r g b");
    EXPECT_EQ(Containers().containerItemRoot->ChildCount(), 3);
  });
}

}  // namespace
