#include "engine/draw/SkeletonView.h"
#include "engine/draw/SpriteView.h"
#include "engine/ui/Text.h"
#include "game/board/blocks/collector/CandyCollectorBlockBordersView.h"
#include "game/board/blocks/collector/CandyCollectorBlockView.h"
#include "game/board/blocks/freezer/IceFreezerBlockModel.h"
#include "game/board/blocks/penguin/BigPenguinController.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/AllBoardManagers.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/game/board/blocks/Machines.h"

namespace {

using enum TriggeredCandyResultEnum;
using enum TriggeredSourceType;
using Goal = Match3TargetItemEnum;

constexpr SquarePos kFreezer{1, 2};

LevelPicture Freezer(int timer, bool iceIsGoal) {
  LevelPicture level(R"(r g b y r
                        g . . p g
                        b . . y b
                        # p X g p)");
  level.Legend("X", "SimpleBox1").With([timer](CandyLevelData& data) { data.IceFreezerBlockData = {{1, 2, timer}}; });
  return iceIsGoal ? level.Goal(Goal::IceCubeLayer, 30) : level;
}

// Returns the freezer's counter, or -1 if the freezer has gone.
int Timer() {
  const BlockModelPtr block = SquareGroupBlockManager::Instance->GetSquareGroupBlock(kFreezer);
  return block ? static_cast<IceFreezerBlockModel&>(*block).FreezerTimer : -1;
}

TEST(Freezer, HitsAndMovesPushItOppositeWays) {
  struct Case {
    bool iceIsGoal;
    int timer;
    bool move;
    bool hit;
    int after;
    int frozen = 0;
  };
  static constexpr int kRing = 10;
  static constexpr Case kCases[] = {
      {true, 0, false, true, 1},          {true, 4, false, true, 5},  {true, 5, false, true, -1, kRing},
      {true, 0, true, false, 0},          {true, 5, true, false, 4},  {true, 2, true, true, 3},
      {false, 0, false, true, -1},        {false, 1, false, true, 0}, {false, 5, true, true, 4},
      {false, 0, true, false, 1},         {false, 4, true, false, 5}, {false, 5, true, false, -1, kRing},
      {false, 6, true, false, -1, kRing}, {false, 0, true, true, -1},
  };
  PlayBoard(Freezer(0, false), [](Board& board) {
    for (const Case& row : kCases) {
      SCOPED_TRACE(&row - kCases);
      board.Load(Freezer(row.timer, row.iceIsGoal));
      EXPECT_EQ(Strike(kFreezer, Neighbor), Deny);
      if (row.move) AllBoardManagers::RegisterMove();
      board.game.Advance(1);
      if (row.hit) board.Hit(kFreezer + SquarePos::BottomRight);
      board.game.Advance(2.5);
      board.Settle();
      EXPECT_EQ(Timer(), row.after);
      EXPECT_EQ(board.Count(ObstacleItemType::IceObstacleLayer2), row.frozen);
      EXPECT_EQ(SquareGroupBlockManager::Instance->SquareGroupBlockTransformRoot->ChildCount(), row.after >= 0);
      board.ExpectNothingHeld();
    }
  });
}

TEST(Freezer, RestsWhilePlayHasEnded) {
  PlayBoard(Freezer(5, false), [](Board& board) {
    const auto play = Match3GameplayStateManager::Instance;
    AllBoardManagers::RegisterMove();
    board.game.Advance(1.8);
    play->FailLevel();
    board.game.Advance(0.4);
    play->ContinueLevel();
    board.game.Advance(1);
    EXPECT_EQ(Timer(), 5);
    AllBoardManagers::RegisterMove();
    board.game.Advance(2.5);
    EXPECT_EQ(Timer(), -1);
  });
}

int InvisiblePieces() {
  int count = 0;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const DropCandyItemController* const piece =
        DropCandyItemContainerController::Instance->GetDropController(square.pos);
    count += square.HasDropItem() && !(piece && piece->Object().IsActiveInTree());
  }
  return count;
}

TEST(Freezer, BurstsBeforeOrAfterAShuffleButNotInIt) {
  PlayBoard(Freezer(5, false), [](Board& board) {
    // This board has no possible move, so it is shuffled. The freezer is due during the shuffle, or just before it.
    for (const double hintsBegin : {0.4, 1.2}) {
      board.Load(Freezer(5, false));
      AllBoardManagers::RegisterMove();
      board.game.Advance(hintsBegin);
      GameplayCandyHintsManager::Instance->Initilized();
      board.game.Until("it has burst", [] { return Timer() == -1; });
      board.game.Advance(5);
      EXPECT_GT(MyBoardRearrangeController::Instance->ShuffleCount, 0);
      EXPECT_EQ(board.Count(ObstacleItemType::IceObstacleLayer2), 10) << hintsBegin;
      EXPECT_EQ(InvisiblePieces(), 0) << hintsBegin;
    }
  });
}

TEST(BigPenguin, RefusesEverythingAndStartsItsMoodsAnewAfterALaugh) {
  const LevelPicture level = LevelPicture("Z . r\n. . g").Legend("Z", "BigPenguin:1");
  PlayBoard(level, [](Board& board) {
    for (const auto source : {PowerBoost, Neighbor, Mallet, Match, MultiColorBoosterImpect})
      EXPECT_EQ(Strike({1, 0}, source), Deny);
    const Ref<BigPenguinController> penguin = board.game.Get<BigPenguinController>();
    board.game.Advance(0.5);
    penguin->PlayLaugh();
    std::vector<std::string> seen;
    board.game.Until(
        "five animations have begun",
        [&] {
          const std::string name(penguin->spineToPlayAnimation->Current(0)->Name());
          if (seen.empty() || seen.back() != name) seen.push_back(name);
          return seen.size() == 5;
        },
        15);
    EXPECT_EQ(seen, (std::vector<std::string>{"Laugh", "Happy", "Hi", "Idle", "Happy"}));
    board.Press({0, 1});
    board.game.Advance(0.1);
    EXPECT_EQ(penguin->spineToPlayAnimation->Current(0)->Name(), "Laugh");
    Match3GameplayStateManager::Instance->CompleteLevel();
    board.game.Until("it has left", [&] { return penguin->spineToPlayAnimation->Object().LocalScale().x == 0; });
  });
}

// Returns the number that the collector on that square shows, or "gone".
std::string Wanted(SquarePos main) {
  const SquareGroupBlockController* const block = SquareGroupBlockManager::Instance->GetBlockController(main);
  return block ? block->Object().Get<CandyCollectorBlockView>()->amountText->GetText() : "gone";
}

TEST(Collectors, ARocketPassesThroughAndChangesNothing) {
  const LevelPicture level = LevelPicture("H . . r").With(
      [](CandyLevelData& data) { data.candyCollectorBlockData = {{1, 0, 2, 0, Goal::GreenColor, 4}}; });
  PlayBoard(level, [](Board& board) {
    board.Press({0, 0});
    board.Settle();
    EXPECT_EQ(Wanted({1, 0}), "4");
    EXPECT_EQ(Covered(0), ".##.");
    EXPECT_EQ(board.Count(DropItemType::RedColor), 0);
  });
}

TEST(Collectors, FillInTurnWithTheirOwnKindAlsoWhenUsedAgain) {
  LevelPicture level(R"(# # # # # p y p y
                        g b g # # . . . .
                        b g b # # . . . .
                        # # # # # # # # #
                        g g y g # # # # #)");
  level.Goal(Goal::BlueColor, 5).With([](CandyLevelData& data) {
    data.candyCollectorBlockData = {{5, 3, 6, 2, Goal::GreenColor, 4}, {7, 3, 8, 2, Goal::GreenColor, 2}};
  });
  PlayBoard(level, [level](Board& board) {
    for (int use = 0; use < 2; ++use) {
      for (const auto source : {PowerBoost, Neighbor, Mallet}) EXPECT_EQ(Strike({6, 2}, source), Deny);
      board.Swap({1, 3}, {1, 2});
      board.Settle();
      EXPECT_EQ(Wanted({5, 3}) + Wanted({7, 3}), "12") << "three greens, and none of the blues";
      board.Swap({3, 0}, {2, 0});
      board.Settle();
      EXPECT_EQ(Wanted({5, 3}) + Wanted({7, 3}), "gonegone");
      EXPECT_EQ(board.Row(2), ". . . # # p y p y");
      board.ExpectNothingHeld();
      board.Load(level);
    }
  });
}

TEST(Collectors, TilesOutlineAnySquaresThenFadeAndGo) {
  const LevelPicture level =
      LevelPicture(". . . . . .\n. . . . . .\n. . . . . .\n. . . . . .").With([](CandyLevelData& data) {
        data.candyCollectorBlockData = {{5, 3, 5, 3, Goal::GreenColor, 4}};
      });
  PlayBoard(level, [](Board& board) {
    CandyCollectorBlockBordersView& view = *Scenes::FindAll<CandyCollectorBlockBordersView>().front();
    view.SetBorders({{1, 0}, {0, 1}, {1, 1}, {2, 1}, {1, 2}, {3, 2}, {4, 2}, {3, 3}, {4, 3}, {5, 1}});
    const std::pair<SquarePos, const char*> kTiles[] = {{{1, 2}, "cornerBottomLeft"},
                                                        {{0, 2}, "cornerBottomRight"},
                                                        {{1, -1}, "cornerTopLeft"},
                                                        {{0, -1}, "cornerTopRight"},
                                                        {{3, 3}, "sideTop"},
                                                        {{4, 2}, "sideRight"},
                                                        {{2, 2}, "sideLeft"},
                                                        {{3, 1}, "sideBottom"},
                                                        {{2, 1}, "cornerDoubleBL2TR"},
                                                        {{4, 1}, "cornerDoubleTL2BR"},
                                                        {{1, 1}, "innerCornerTopRight"},
                                                        {{0, 1}, "innerCornerTopLeft"},
                                                        {{0, 0}, "innerCornerBottomLeft"},
                                                        {{1, 0}, "innerCornerBottomRight"},
                                                        {{3, 2}, "inside"}};
    for (const auto& [square, piece] : kTiles) {
      const CandyCollectorBorderView& tile = *view.borders.at(square);
      EXPECT_EQ(tile.SpriteRef->GetSprite(), tile.sprites.at(piece)) << piece;
    }
    EXPECT_FALSE(view.borders.at({6, 2})->SpriteRef->GetSprite());

    const Ref<SpriteView> picture = view.borders.at({3, 2})->SpriteRef;
    view.FadeBorders();
    board.game.Step(30);
    EXPECT_EQ(picture->Alpha(), 0);
    view.ClearBorders();
    board.game.Step(1);
    EXPECT_FALSE(picture);
  });
}

}  // namespace
