#include <set>

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothBordersController.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/pieces/obstacles/pinkjelly/BeeObstacleAnimationComponent.h"
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyController.h"
#include "game/board/pieces/obstacles/ribbon/RibbonBorderController.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyManager.h"
#include "tests/game/board/pieces/ObstacleTest.h"

namespace {

using enum ObstacleItemType;

template <class Tile>
std::multiset<int> TilesShown() {
  std::multiset<int> shown;
  for (const Tile* tile : Scenes::FindAll<Tile>()) {
    if (tile->Shown() > 0) shown.insert(tile->Shown());
  }
  return shown;
}

TEST(Ribbons, TheLastLayerPopsAllThatAreLinked) {
  PlayBoard(LevelPicture("r g r r Ribbon1 Ribbon4 Ribbon2 b Ribbon2"), [](Board& board) {
    const auto& bands = *board.game.Get<RibbonBorderController>();
    EXPECT_EQ(bands.GetBordersFor({5, 0}).size(), 2u);
    SwapAndSettle(board, {0, 0}, {1, 0});
    EXPECT_EQ(board.Row(0), "g . . . . . . b Ribbon2");
    EXPECT_TRUE(bands.GetBordersFor({5, 0}).empty());
  });
}

TEST(Ribbons, UpperLayersPopNothingAndCanBeHitDuringAPop) {
  PlayBoard(LevelPicture("Ribbon1 Ribbon3 Ribbon4"), [](Board& board) {
    HitAndSettle(board, {1, 0});
    EXPECT_EQ(board.Row(0), "Ribbon1 Ribbon2 Ribbon4");
    SitOutDelay(board);
    board.Hit({0, 0});
    board.game.Advance(0.06f);
    board.Hit({1, 0});
    board.Hit({2, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), ". . .");
  });
}

TEST(PinkJelly, ItsOutlineFollowsItsSquares) {
  PlayBoard(LevelPicture("PinkJelly1 PinkJelly1 r"), [](Board& board) {
    EXPECT_EQ(TilesShown<PinkJellyView>(), (std::multiset{1, 2, 3, 4, 8, 12}));
    HitAndSettle(board, {0, 0});
    EXPECT_EQ(TilesShown<PinkJellyView>(), (std::multiset{1, 2, 4, 8}));
  });
}

TEST(PinkJelly, ItsOutlineRidesAConveyorWithIt) {
  const LevelPicture level(R"(r+PinkJelly2+TransporterObstacleRight g+TransporterObstacleDown
                              b+TransporterObstacleUp               y+TransporterObstacleLeft)");
  PlayBoard(level, [](Board& board) {
    TransporterObstacleManager::Instance->RegisterMove();
    board.game.Advance(2);
    EXPECT_EQ(board.Row(1), "b r+PinkJelly2");
    std::set<SquarePos> corners;
    for (const PinkJellyView* tile : Scenes::FindAll<PinkJellyView>()) {
      if (tile->Shown() > 0) corners.insert(tile->pos);
    }
    EXPECT_EQ(corners, (std::set<SquarePos>{{0, 0}, {1, 0}, {0, 1}, {1, 1}}));

    const Lock lock = MyBoardManager::Instance->HoldSquare({1, 1}, "Test", MyBoardManager::Instance);
    board.Hit({1, 1}, Source::DropDestroy);
    EXPECT_EQ(board.Obstacle({1, 1}), PinkJelly2) << "the lock of its new square shields it";
  });
}

TEST(PinkJelly, TheBeeLeavesOneHitLater) {
  PlayBoard(LevelPicture("PinkJelly6 g b"), [](Board& board) {
    const auto bees = [] { return Scenes::FindAll<BeeObstacleAnimationComponent>().size(); };
    HitAndSettle(board, {0, 0});
    EXPECT_EQ(bees(), 0u);
    HitAndSettle(board, {0, 0}, Source::DropDestroy);
    EXPECT_EQ(bees(), 1u);
    board.game.Advance(5);
    EXPECT_EQ(bees(), 0u);
  });
}

TEST(PinkJelly, TheFruitLeavesWithTheLastLayer) {
  PlayBoard(LevelPicture("g\nPinkFruit+PinkJelly2").Goal(Goal::PinkFruit, 3), [](Board& board) {
    HitAndSettle(board, {0, 0});
    EXPECT_EQ(Collected(), 0);
    HitAndSettle(board, {0, 0});
    board.game.Advance(2);
    EXPECT_EQ(Collected(), 1);
    EXPECT_EQ(board.Row(0), "g");
  });
}

// The reds can match on the left. The jelly can only spread to the blue candy on its right.
constexpr const char* kJellyLevel = "r r g r y y p y # YellowJelly1 b b";

TEST(YellowJelly, AMoveThatDestroysNoneAddsOne) {
  PlayBoard(LevelPicture(kJellyLevel).Goal(Goal::YellowJelly, 1).Goal(Goal::BlueColor, 9), [](Board& board) {
    SwapAndSettle(board, {3, 0}, {2, 0});
    board.game.Advance(1);
    EXPECT_EQ(board.Row(0), ". . . g y y p y # YellowJelly1 YellowJelly1 b");
    EXPECT_EQ(Wanted(), 2);
    EXPECT_EQ(Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(Goal::BlueColor)->current, 0);
  });
}

TEST(YellowJelly, TwoQuickMovesAddTwo) {
  PlayBoard(LevelPicture(kJellyLevel), [](Board& board) {
    board.Swap({3, 0}, {2, 0});
    board.Swap({7, 0}, {6, 0});
    board.game.Advance(3);
    EXPECT_EQ(board.Count(YellowJelly1), 3);
  });
}

TEST(YellowJelly, AMoveThatDestroysOneAddsNone) {
  PlayBoard(LevelPicture("r g r r YellowJelly1 YellowJelly1 b"), [](Board& board) {
    SwapAndSettle(board, {0, 0}, {1, 0});
    board.game.Advance(1);
    EXPECT_EQ(board.Row(0), "g . . . . YellowJelly1 b");
  });
}

TEST(YellowJelly, TakesOnlyFreeSquares) {
  const std::pair<const char*, bool> neighbours[] = {{"r", true},
                                                     {".", true},
                                                     {"#", false},
                                                     {"r+noJelly", false},
                                                     {"SimpleBox1", false},
                                                     {"r+RopeLeft", false},
                                                     {"r+BreakableRopeLeft", false},
                                                     {"BlueCup", false},
                                                     {"r+TransporterObstacleUp", false}};
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const auto& [word, isTaken] : neighbours) {
      board.Load(LevelPicture("YellowJelly1 X g").Legend("X", word));
      YellowJellyManager::Instance->Act();
      board.Settle();
      EXPECT_EQ(board.Obstacle({1, 0}) == YellowJelly1, isTaken) << word;
    }
  });
}

TEST(Carpet, SpreadsOverAMatchAndCountsOnlyNewSquares) {
  const std::tuple<const char*, int> cases[] = {{"r+BackCarpet r g r", 2},
                                                {"r+BackCarpet r+CrossRope2 g r", 1},
                                                {"r+BackCarpet r+CrossRope1 g r", 2},
                                                {"r+BackCarpet+CrossRope2 r g r", 0},
                                                {"r r g r+BackCarpet", 0}};
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const auto& [picture, laid] : cases) {
      board.Load(LevelPicture(picture).Goal(Goal::BackCarpet, 3));
      EXPECT_EQ(Collected(), 0);
      EXPECT_EQ(TilesShown<BackCarpetClothBorderView>(), (std::multiset{1, 2, 4, 8}));
      SwapAndSettle(board, {3, 0}, {2, 0});
      EXPECT_EQ(Collected(), laid) << picture;
    }
  });
}

TEST(Carpet, OnlyTheImmediateWayGoesUnderABox) {
  PlayBoard(LevelPicture("SimpleBox1 # g"), [](Board& board) {
    BackCarpetClothManager& carpet = *BackCarpetClothManager::Instance;
    const SquarePos squares[] = {{0, 0}, {1, 0}, {-1, 0}};
    carpet.CreateBackCarpetsAt(squares);
    EXPECT_FALSE(carpet.HasAnyBackCarpet(squares));
    carpet.CrateBackCarpetImmediate({0, 0});
    board.game.Advance(0.5f);
    EXPECT_EQ(TilesShown<BackCarpetClothBorderView>().size(), 4u);
  });
}

TEST(Carpet, ARocketLaysItBeyondThePatchThatItCrosses) {
  const auto level = LevelPicture("H g b+BackCarpet y p").Goal(Goal::BackCarpet, 4);
  PlayBoard(level, [&](Board& board) {
    BackCarpetClothManager& carpet = *BackCarpetClothManager::Instance;
    for (const bool itemMode : {true, false}) {
      carpet.itemMode = itemMode;
      board.Load(level);
      SitOutDelay(board);
      board.Press({0, 0});
      board.Settle();
      board.game.Advance(0.5f);
      EXPECT_EQ(Collected(), 2);
      EXPECT_FALSE(carpet.HasBackCarpet({1, 0}));
      if (itemMode) EXPECT_EQ(carpet.BackCarpetRoot->GetBelow<SpriteView>().size(), 3u * 4) << "four corners each";
      EXPECT_EQ(TilesShown<BackCarpetClothBorderView>().size(), itemMode ? 0u : 8u);
    }
  });
}

}  // namespace
