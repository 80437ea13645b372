#include "engine/draw/SpriteView.h"
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/board/blocks/creamer/CreamMachineBlockController.h"
#include "game/board/blocks/jam/JamCupsItem.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "tests/game/board/blocks/BlockPlay.h"

namespace {

using enum DropItemType;
using enum TriggeredSourceType;
using TriggeringCandyHelpers::TriggerEvent;

LevelPicture JamLevel(std::vector<DropItemType> cups) {
  return BlockLevel().With([cups](CandyLevelData& level) { AddJam(level, cups); });
}

LevelPicture BoxLevel(ChocolateType way) {
  return BlockLevel().With([way](CandyLevelData& level) { level.chocolateBlockItem = {{0, 1, way}}; });
}

LevelPicture BucketLevel(int hits) {
  return BlockLevel().With([hits](CandyLevelData& level) { level.ChocoKulfiBuckets = {{0, 1, 2, hits}}; });
}

LevelPicture MachineLevel(LevelPicture picture, int white, int yellow) {
  return picture.With([=](CandyLevelData& level) {
    level.squareGroupBlocks = {{0, 1, SquareGroupBlockType::WhiteYellowCreamMachine, white, {yellow}}};
  });
}

SquareGroupBlockController* Controller() { return SquareGroupBlockManager::Instance->GetBlockController(kMain); }

void WaitUntilGone(Board& board) {
  board.game.Until("the block is back in the pool", [] { return !Controller(); });
  board.Settle();
}

int ShownSprites(const GameObject& object) { return int(object.GetBelow<SpriteView>().size()); }

TEST(Blocks, EveryKindGivesWhatItHoldsAndFreesItsSquaresAlsoInItsSecondUse) {
  struct Case {
    LevelPicture level;
    int hits;
    Goal goal;
    int counted;
  };
  const Case cases[] = {
      {BlockLevel("MilkBottlesBlock:4"), 4, Goal::MilkBottle, 4},
      {BlockLevel("MilkBottlesBlock:40"), 6, Goal::MilkBottle, 6},
      {BlockLevel("FlowerSeedBlock:9"), 4, Goal::FlowerSeed, 4},
      {BlockLevel("HenBlock:3"), 3, Goal::HenBlock, 1},
      {BlockLevel("StraberryPieBlock:3"), 3, Goal::StraberryPie, 1},
      {JamLevel({RedColor, None, BlueColor}), 2, Goal::JamCups, 2},
      {BoxLevel(ChocolateType::Vertical), 2, Goal::PurpleChocolate, 0},
      {BucketLevel(3), 3, Goal::ChocoKulfi, 0},
      {MachineLevel(BlockLevel(), 1, 1), 2, Goal::WhiteCream, 0},
  };
  PlayBoard(BlockLevel(), [&](Board& board) {
    for (Case kind : cases) {
      SCOPED_TRACE(EnumName(kind.goal));
      kind.level.Goal(kind.goal, 50);
      std::vector<std::pair<int, int>> objectAndSprites;
      for (int use = 0; use < 2; ++use) {
        board.Load(kind.level);
        board.game.Advance(0.1);
        objectAndSprites.emplace_back(Controller()->Object().Id(), ShownSprites(Controller()->Object()));
        const auto squares = Controller()->SquareGroupBlockModel->templatePositions;
        ASSERT_EQ(HitsLeft(), kind.hits);
        Hammer(board, kind.hits);
        EXPECT_TRUE(MyBoardManager::Instance->IsLocked(kMain));
        WaitUntilGone(board);
        for (const SquarePos square : squares) EXPECT_TRUE(board.At(square).IsEmpty());
        EXPECT_EQ(Counted(kind.goal), kind.counted);
        board.ExpectNothingHeld();
      }
      EXPECT_EQ(objectAndSprites[0], objectAndSprites[1]);
    }
  });
}

TEST(Blocks, EachKindTakesItsOwnHits) {
  struct Blow {
    TriggeredSourceType source;
    int id = -1;
    DropItemType color = None;
  };
  struct Case {
    const char* what;
    LevelPicture level;
    std::vector<Blow> blowsInOneFrame;
    int left;
  };
  const LevelPicture jam = JamLevel({RedColor, None, RedColor});
  const Case cases[] = {
      {"milk", BlockLevel("MilkBottlesBlock:6"), {{Neighbor}, {PowerBoost, 1}, {PowerBoost, 1}, {DropDestroy}}, 3},
      {"flowers", BlockLevel("FlowerSeedBlock:4"), {{Neighbor}, {PowerBoost, 1}, {PowerBoost, 1}, {PowerBoost, 2}}, 2},
      {"hen", BlockLevel("HenBlock:5"), {{Neighbor}, {PowerBoost, 1}, {PowerBoost, 2}, {Mallet}}, 3},
      {"pie: the mallet after a hit without id",
       BlockLevel("StraberryPieBlock:3"),
       {{PowerBoost}, {PowerBoost}, {Mallet}},
       1},
      {"box", BoxLevel(ChocolateType::None), {{Neighbor}, {Match}, {PowerBoost, 1}, {PowerBoost, 1}}, 1},
      {"bucket", BucketLevel(5), {{Neighbor}, {Match}, {PowerBoost, 1}, {PowerBoost, 1}, {Mallet}, {DropDestroy}}, 2},
      {"machine", MachineLevel(BlockLevel(), 3, 2), {{Match}, {Neighbor}, {PowerBoost, 1}, {Mallet}}, 4},
      {"jam: no such cup", jam, {{Neighbor, -1, BlueColor}, {Neighbor, -1, None}}, 2},
      {"jam: two matches", jam, {{Neighbor, -1, RedColor}, {Neighbor, -1, RedColor}}, 0},
      {"jam: power-ups", jam, {{PowerBoost, 1}, {PowerBoost, 1}, {PowerBoost, 2}}, 1},
  };
  PlayBoard(BlockLevel(), [&](Board& board) {
    for (const Case& test : cases) {
      board.Load(test.level);
      board.game.Advance(1.3);
      for (const Blow& blow : test.blowsInOneFrame) TriggerEvent(kMain, blow.source, blow.id, blow.color);
      EXPECT_EQ(HitsLeft(), test.left) << test.what;
    }
  });
}

TEST(Blocks, AMatchBesideTheCrateTakesABottleAndCandiesFallIntoItsPlace) {
  const auto level = LevelPicture(R"(y b g p
                                     r r y g
                                     MilkBottlesBlock:1 . r b
                                     . . g y)")
                         .Goal(Goal::MilkBottle, 5);
  PlayBoard(level, [](Board& board) {
    board.Press({1, 0});
    EXPECT_EQ(Controller()->animator->State(), "Decrease");
    board.game.Advance(1);
    board.Swap({2, 1}, {2, 2});
    board.Settle();
    EXPECT_EQ(Counted(Goal::MilkBottle), 1);
    EXPECT_EQ(board.Row(0), "y b g y");
  });
}

TEST(JamCups, ARocketAlongTheShelfSendsOneCupInItsColour) {
  const auto level = LevelPicture(". . . H\nr g b y").Goal(Goal::JamCups, 3).With([](CandyLevelData& data) {
    AddJam(data, {GreenColor, GreenColor, GreenColor});
  });
  PlayBoard(level, [](Board& board) {
    board.game.Advance(0.5);
    board.Press({3, 1});
    board.game.Until("a cup flies", [&] { return board.game.Get<JamCupsTweenItem>() != nullptr; });
    EXPECT_EQ(board.game.Get<JamCupsTweenItem>()->image->GetSprite(), Assets::Load<Sprite>("part/jamjar-green"));
    board.Settle();
    EXPECT_EQ(HitsLeft(), 2);
    EXPECT_EQ(Counted(Goal::JamCups), 1);
  });
}

TEST(Blocks, CommitsCountAgainstTheDurability) {
  PlayBoard(BlockLevel("HenBlock:3"), [](Board&) {
    const auto hens = SquareGroupBlockManager::Instance->GetSquareGroupBlocks(SquareGroupBlockType::HenBlock);
    ASSERT_EQ(hens.size(), 1u);
    const int first = hens[0]->CommitDecrease();
    hens[0]->CommitDecrease();
    EXPECT_EQ(hens[0]->GetCommitedDurability(), 1);
    EXPECT_TRUE(hens[0]->RemoveCommit(first));
    EXPECT_FALSE(hens[0]->RemoveCommit(first));
    EXPECT_EQ(hens[0]->GetCommitedDurability(), 2);
  });
}

TEST(CreamMachine, ThrowsItsStockOneByOneAndThenFreesItsSquares) {
  PlayBoard(MachineLevel(BlockLevel(), 3, 2), [](Board& board) {
    board.Hit(kMain);
    EXPECT_EQ(HitsLeft(), 5) << "it has only just been built";
    for (const float bar : {0.8f, 0.6f, 0.4f, 0.2f}) {
      Hammer(board, 1);
      board.game.Advance(0.4);
      const auto& machine = static_cast<CreamMachineBlockController&>(*Controller());
      EXPECT_NEAR(machine.bar_Tween_Renderer->Size().x, bar, 0.001);
    }
    Hammer(board, 1);
    WaitUntilGone(board);
    EXPECT_EQ(board.Count(ObstacleItemType::WhiteCream1), 3);
    EXPECT_EQ(board.Count(ObstacleItemType::YellowCream1), 2);
    EXPECT_EQ(board.Count(RedColor) + board.Count(GreenColor) + board.Count(BlueColor), 12 - 5);
    EXPECT_TRUE(board.At(kMain).IsEmpty() && board.At({0, 0}).IsEmpty());
    EXPECT_EQ(Match3MyTargetItemManager::Instance->activeCreamTweenAmount, 0);
    EXPECT_EQ(Match3MyTargetItemManager::Instance->YellowCreamTweenAmount, 0);
  });
}

TEST(CreamMachine, SparesMarkedSquaresAndLosesNoCreamWhenThereIsNoRoom) {
  const LevelPicture marked(". # r+noCream g+noCream\n. # b+noCream y");
  const LevelPicture bare(". .\n. .");
  PlayBoard(MachineLevel(marked, 1, 0), [&](Board& board) {
    Hammer(board, 1);
    WaitUntilGone(board);
    EXPECT_EQ(board.Obstacle({3, 0}), ObstacleItemType::WhiteCream1);

    board.Load(MachineLevel(bare, 2, 0));
    Hammer(board, 1);
    EXPECT_EQ(HitsLeft(), 2) << "the hit is given back";

    board.Load(MachineLevel(bare, 1, 0).Goal(Goal::WhiteCream, 5));
    Hammer(board, 1);
    WaitUntilGone(board);
    EXPECT_EQ(Counted(Goal::WhiteCream), 1);
  });
}

TEST(Pie, LeavesAMultiColourBoosterAndOnItsOwnSquareIfNeedBe) {
  PlayBoard(BlockLevel("StraberryPieBlock:1"), [](Board& board) {
    Hammer(board, 1);
    WaitUntilGone(board);
    EXPECT_EQ(board.Count(MultiColorBooster), 1);

    board.Load(LevelPicture("StraberryPieBlock:1 .\n. ."));
    Hammer(board, 1);
    WaitUntilGone(board);
    EXPECT_EQ(board.Row(0), "M .");
  });
}

TEST(ChocolateBox, ThrowsPiecesThatCountWhenTheyAreHit) {
  PlayBoard(BoxLevel(ChocolateType::Horizontal).Goal(Goal::PurpleChocolate, 9), [](Board& board) {
    Hammer(board, 2, {1, 1});
    WaitUntilGone(board);
    EXPECT_EQ(board.Count(ObstacleItemType::PurpleChocolate1), 3);
    EXPECT_FALSE(Match3MyTargetItemManager::Instance->IsChocolateTweenActive());

    board.Load(LevelPicture("r PurpleChocolate1 g").Goal(Goal::PurpleChocolate, 9));
    board.game.Advance(0.6);
    board.Hit({1, 0}, Neighbor);
    board.Settle();
    EXPECT_EQ(Counted(Goal::PurpleChocolate), 1);
  });
}

TEST(ChocolateBox, WaitsForFiveFreeSquares) {
  PlayBoard(BoxLevel(ChocolateType::Horizontal), [](Board& board) {
    const auto lock = [](SquarePos at) {
      return MyBoardManager::Instance->HoldSquare(at, "test", MyBoardManager::Instance);
    };
    std::vector<Lock> busy;
    for (int i = 0; i < 8; ++i) busy.push_back(lock({4 + i % 2, i / 2}));
    Hammer(board, 2);
    board.game.Advance(3);
    EXPECT_EQ(board.Count(ObstacleItemType::PurpleChocolate1), 0);
    EXPECT_TRUE(MyBoardManager::Instance->IsLocked(kMain));
    busy.clear();
    WaitUntilGone(board);
    EXPECT_EQ(board.Count(ObstacleItemType::PurpleChocolate1), 3);
  });
}

TEST(ChocolateBox, ThrowsNothingOntoABoardThatIsPutAway) {
  PlayBoard(BoxLevel(ChocolateType::Horizontal), [](Board& board) {
    Hammer(board, 2);
    board.game.Advance(0.2);
    MyCandyLevelMaster::Instance->HideGameBoardInSceen();
    board.game.Advance(2);
    EXPECT_EQ(board.Count(ObstacleItemType::PurpleChocolate1), 0);
    board.Load(BlockLevel());
  });
}

TEST(Blocks, ALevelThatEndsInMidFlightLeavesNothingBehind) {
  PlayBoard(BoxLevel(ChocolateType::Vertical), [](Board& board) {
    const auto blocks = SquareGroupBlockManager::Instance;
    Hammer(board, 2);
    board.game.Advance(0.2);
    ASSERT_EQ(blocks->itemTransformRoot->ChildCount(), 3);
    board.Load(BlockLevel());
    board.game.Advance(2);
    EXPECT_EQ(blocks->itemTransformRoot->ChildCount() + blocks->SquareGroupBlockTransformRoot->ChildCount(), 0);
    EXPECT_EQ(board.Count(ObstacleItemType::PurpleChocolate1), 0);
    EXPECT_FALSE(Match3MyTargetItemManager::Instance->IsChocolateTweenActive());
  });
}

}  // namespace
