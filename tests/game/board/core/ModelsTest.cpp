#include "game/board/core/data/DropCandyItemSet.h"
#include "game/board/core/data/Match3DropTargetItemData.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/drops/DropCandyItemModelFactory.h"
#include "game/board/pieces/drops/DropCandyItemSetModel.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"
#include "tests/support/EngineTest.h"

namespace {

using Drop = DropItemType;
using Goal = Match3TargetItemEnum;
using Obstacle = ObstacleItemType;
using Weights = std::vector<float>;

struct BoardModels : EngineTest {
  static ObstacleModelPtr Make(Obstacle type) { return BoardCandyObstacleItemModelFactory::Create(type, {}); }
};

TEST_F(BoardModels, PiecesMatchByColourAcrossFamilies) {
  const std::tuple<Drop, Drop, bool> kCases[] = {
      {Drop::BlueColor, Drop::Boomerang1, true},  {Drop::Boomerang3, Drop::FlyBalloon3, true},
      {Drop::FlyBalloon6, Drop::RedColor, true},  {Drop::BlueColor, Drop::GreenColor, false},
      {Drop::BlueColor, Drop::Boomerang2, false}, {Drop::Bomb, Drop::Bomb, false},
      {Drop::Penguin, Drop::Penguin, false},
  };
  for (const auto& [piece, other, matches] : kCases) {
    EXPECT_EQ(DropCandyItemModelFactory::Create(piece)->IsMatch(other), matches) << EnumName(piece) << EnumName(other);
  }
  for (const Drop none : {Drop::None, Drop::RandomDropColor, Drop::FourSideRocket})
    EXPECT_FALSE(DropCandyItemModelFactory::Create(none));
}

TEST_F(BoardModels, EveryKindCountsForTheGoalThatListsIt) {
  for (const Goal goal : EnumValues<Goal>()) {
    if (goal == Goal::IceLayer || goal == Goal::IceLayer2) continue;
    for (const Obstacle obstacle : CandyDropItemTypeExtensions::GetObstacleTargetType(goal)) {
      EXPECT_EQ(BoardCandyObstacleItemTypeExtension::GetTargetTypeForObstacle(obstacle), goal) << EnumName(obstacle);
    }
    if (goal == Goal::BlueCup || goal == Goal::AnyPowerUp) continue;
    for (const Drop piece : CandyDropItemTypeExtensions::GetDropTargetType(goal)) {
      EXPECT_EQ(CandyDropItemTypeExtensions::GetTargetItemTypeForDropType(piece),
                piece == Drop::None ? Goal::None : goal);
    }
  }
}

TEST_F(BoardModels, ObstaclesTakeTheirOwnSources) {
  // A digit for each source of a hit, from PowerBoost to DropDestroy. 1 means that the obstacle takes the hit.
  const std::pair<Obstacle, std::string> kCases[] = {
      {Obstacle::SimpleBox3, "110000"},      {Obstacle::HoneyBee1, "110000"},
      {Obstacle::HoneyBee2, "100000"},       {Obstacle::CrossRope2, "100010"},
      {Obstacle::IceLayer4, "101110"},       {Obstacle::ChestObstacle1, "110000"},
      {Obstacle::ChestObstacle2, "000000"},  {Obstacle::LetterBoxCandy2, "100111"},
      {Obstacle::LetterBoxCandy3, "000000"}, {Obstacle::ChickenFlyBird1, "100011"},
      {Obstacle::Clock1, "000000"},          {Obstacle::PurpleChocolate1, "111111"},
  };
  for (const auto& [type, expected] : kCases) {
    std::string taken;
    for (int source = 0; source < 6; ++source)
      taken += Make(type)->CheckTriggerSource(TriggeredSourceType(source)) ? '1' : '0';
    EXPECT_EQ(taken, expected) << EnumName(type);
  }
}

TEST_F(BoardModels, TheStackDecidesWhatASquareAllows) {
  MyBoardItemSquareModel square(SquareEnum::Base, {});
  EXPECT_TRUE(square.IsSwapableItem());
  EXPECT_FALSE(square.CanMoveItem());

  square.container = std::make_shared<DropCandyItemContainerModel>();
  DropCandyItemContainerModel& stack = *square.container;
  const auto cube = Make(Obstacle::IceObstacleLayer1), box = Make(Obstacle::SimpleBox1),
             toyBox = Make(Obstacle::WoodenBox1);
  for (const auto& obstacle : {cube, box, Make(Obstacle::JarRedBug5), toyBox}) stack.AddObstacleModelItem(obstacle);
  EXPECT_EQ(stack.obstaclesItemModel.size(), 3u);
  EXPECT_EQ(stack.priorObstacle, box);
  EXPECT_FALSE(square.CanMoveItem() || stack.AllowBackCarpetSpread());

  stack.RemoveObstacleModelItem(stack.priorObstacle);
  stack.RemoveObstacleModelItem(stack.priorObstacle);
  EXPECT_EQ(stack.priorObstacle, cube);
  EXPECT_TRUE(square.CanMoveItem() && stack.AllowBackCarpetSpread());
  EXPECT_FALSE(square.IsSwapableItem());
}

TEST_F(BoardModels, TheDrawFollowsTheWeights) {
  const DropCandyItemSetModel set({{Drop::BlueColor, Drop::GreenColor, Drop::YellowColor}, {30, 0, 10}});
  std::map<Drop, int> drawn;
  std::set<Drop> additional;
  for (int i = 0; i < 2000; ++i) {
    ++drawn[set.GetRandomDropType(false)];
    additional.insert(set.GetRandomDropType(true));
  }
  EXPECT_NEAR(drawn[Drop::BlueColor], 1500, 80);
  EXPECT_EQ(drawn[Drop::GreenColor], 0);
  EXPECT_EQ(additional.size(), 6u);
  EXPECT_EQ(set.GetSubDropSet(Drop::BlueColor).GetSubDropSet(Drop::GreenColor).dropPosibilities, Weights{10});
  EXPECT_EQ(DropCandyItemSetModel().GetRandomDropType(false), Drop::None);
}

TEST_F(BoardModels, EasyAndHardModeSpareTheColoursThatAreNeeded) {
  const Match3DropTargetItemData kBlue[] = {{Goal::BlueColor, 5}};
  DropCandyItemSetModel easy(DropCandyItemSet::DefaultSet());
  EXPECT_TRUE(easy.EasyModeAdjust(kBlue, {Drop::GreenColor}));
  EXPECT_NEAR(easy.dropPosibilities[2], 15, 0.01);
  DropCandyItemSetModel light(DropCandyItemSet::RandomSet());
  light.EasyModeAdjust(kBlue, {});
  EXPECT_EQ(light.dropPosibilities, (Weights{10, 5, 10, 10, 10}));

  DropCandyItemSetModel hard(DropCandyItemSet::DefaultSet());
  EXPECT_FALSE(hard.HardModeAdjust(kBlue, 3, {}) || hard.HardModeAdjust({}, 0, {}));
  EXPECT_TRUE(hard.HardModeAdjust({}, 3, {}));
  EXPECT_EQ(hard.dropPosibilities, (Weights{200, 200, 200, 200, 200, 0}));
}

}  // namespace
