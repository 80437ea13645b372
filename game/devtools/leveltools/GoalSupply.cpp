/*
 * Works out how many items of a goal a level can supply at most, with kEndless as the ceiling.
 * MaxItemsFor first asks whether the supply is unlimited, then adds up what lies on squares, what
 * can spawn within the level's limits, and what blocks hold. For boards with several areas,
 * OfAreas cuts the level into one part per area. It takes the full supply of the last area, but
 * only the awaited items already present in the others.
 */
#include "game/devtools/leveltools/GoalSupply.h"

#include <algorithm>
#include <numeric>

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/AreaNeeds.h"

using GoalSupply::kEndless;

namespace {

using Goal = Match3TargetItemEnum;

// Each entry in chocolateBlockItem counts as three, so two boxes supply six.
constexpr int kChocolatesOfABox = 3;

// Merges the second variants with the first, so that both count towards one goal. Both sides of a
// comparison must be folded: GoalOf folds the kinds, and the public functions fold the goal that
// they are given. An unfolded BlueCup2 would match nothing.
Goal Folded(Goal goal) {
  return goal == Goal::BlueCup2 ? Goal::BlueCup : goal == Goal::IceLayer2 ? Goal::IceLayer : goal;
}

Goal GoalOf(DropItemType kind) { return Folded(CandyDropItemTypeExtensions::GetTargetItemTypeForDropType(kind)); }

Goal GoalOf(ObstacleItemType kind) {
  if (CandyDropItemTypeExtensions::IsLeafAndTeddy(kind)) return Goal::LeafAndTeddy;
  return Folded(BoardCandyObstacleItemTypeExtension::GetTargetTypeForObstacle(kind));
}

// A jar counts by its place after JarRedBug1: the first is worth 1, the third 3. This needs the
// jar kinds to have consecutive numbers.
int Worth(ObstacleItemType kind) {
  return CandyDropItemTypeExtensions::IsJarRedBug(kind) ? int(kind) - int(ObstacleItemType::JarRedBug1) + 1 : 1;
}

// Counts things, not squares: a square with a matching drop and two matching obstacles of worth 1
// adds 3. Holes are skipped, whatever data they carry.
int OnSquares(const CandyLevelData& level, Goal goal) {
  int count = 0;
  for (const MyBoardItemSquareData& square : level.squaresItem) {
    if (square.squareType != SquareEnum::Base) continue;
    count += square.dropItemData && GoalOf(square.dropItemData->dropType) == goal;
    for (const BoardCandyObstacleItemData& obstacle : square.obstaclesItemData)
      count += GoalOf(obstacle.obstacleType) == goal ? Worth(obstacle.obstacleType) : 0;
  }
  return count;
}

int InBlock(const SquareGroupBlockData& block, Goal goal) {
  const auto& more = block.secondaryItemsAmount;
  // Adds the secondary amounts to the main one: 4 with {2, 3} gives 9.
  const int hits = std::accumulate(more.begin(), more.end(), block.itemAmount);
  switch (block.SquareGroupBlockType) {
    using enum SquareGroupBlockType;
    case MilkBottlesBlock: return goal == Goal::MilkBottle ? hits : 0;
    case FlowerSeedBlock: return goal == Goal::FlowerSeed ? hits : 0;
    // The comparison itself is the count: one for the whole block if the goal matches, otherwise
    // 0.
    case StraberryPieBlock: return goal == Goal::StraberryPie;
    case HenBlock: return goal == Goal::HenBlock;
    case JamCupsBlock:
      if (goal != Goal::JamCups) return 0;
      // Empty places don't count: three entries of which one is None give 2.
      return int(block.dropTypes.size()) - int(std::ranges::count(block.dropTypes, DropItemType::None));
    // Here the two amounts belong to different goals: the main one is white cream, and the first
    // secondary one is yellow. Without a secondary amount there is no yellow cream.
    case WhiteYellowCreamMachine:
      if (goal == Goal::WhiteCream) return block.itemAmount;
      return goal == Goal::YellowCream && !more.empty() ? more.front() : 0;
    default: return 0;
  }
}

int InBlocks(const CandyLevelData& level, Goal goal) {
  int count = 0;
  for (const SquareGroupBlockData& block : level.squareGroupBlocks) count += InBlock(block, goal);
  if (goal == Goal::PurpleChocolate) count += kChocolatesOfABox * int(level.chocolateBlockItem.size());
  if (goal == Goal::ChocoKulfi) {
    count += int(level.ChocoKulfis.size());
    for (const ChocoKulfiBucketData& bucket : level.ChocoKulfiBuckets) count += bucket.itemAmount;
  }
  return count;
}

// Any source with a positive chance makes the supply endless at once. MaxItemsFor applies the
// level limits afterwards.
int Spawned(const CandyLevelData& level, Goal goal) {
  const DropCandyItemSet& drops = level.numberOfDrop;
  // The two lists belong together by index. The shorter one sets the end, so a type without a
  // chance is ignored.
  for (size_t i = 0; i < std::min(drops.dropItemTypes.size(), drops.dropPosibility.size()); ++i) {
    if (GoalOf(drops.dropItemTypes[i]) == goal && drops.dropPosibility[i] > 0) return kEndless;
  }
  for (const auto& limit : level.limitBoardItemData.dropItemLimitsData) {
    if (GoalOf(limit.dropType) == goal && limit.immediateProbability > 0) return kEndless;
  }
  for (const auto& limit : level.limitBoardItemData.obstacleItemLimitsData) {
    if (GoalOf(limit.obstacleItemType) == goal && limit.immediateProbabilityItem > 0) return kEndless;
  }
  int count = 0;
  for (const MyBoardItemSquareData& square : level.squaresItem) {
    if (!square.spawn || !square.spawnPattern) continue;
    for (const CandySpawnPatternItem& item : square.spawnPattern->patternItems) {
      // An item counts once, even if both its drop and its obstacle match.
      if (GoalOf(item.dropItemType) != goal && GoalOf(item.obstacleItemType) != goal) continue;
      // Only a pattern of type Once has a fixed number of items. With any other type, one match is
      // enough for an endless supply.
      if (square.spawnPattern->CandyPatterntype != CandySpawnPatternEnumTypes::Once) return kEndless;
      ++count;
    }
  }
  return count;
}

int LevelLimit(const CandyLevelData& level, Goal goal) {
  int sum = 0;
  for (const auto& limit : level.limitBoardItemData.dropItemLimitsData)
    sum += GoalOf(limit.dropType) == goal ? limit.levelLimit : 0;
  for (const auto& limit : level.limitBoardItemData.obstacleItemLimitsData)
    sum += GoalOf(limit.obstacleItemType) == goal ? limit.levelMaxLimit : 0;
  // A sum of 0 means that no limit is set, not that nothing may appear.
  return sum > 0 ? sum : kEndless;
}

bool NeverRunsDry(const CandyLevelData& level, Goal goal) {
  switch (goal) {
    case Goal::Bomb:
    case Goal::Rocket:
    case Goal::MultiColorBooster:
    case Goal::Propeller:
    case Goal::AnyPowerUp: return true;
    // These are endless as soon as one of them lies on a playable square.
    case Goal::SunFlower:
    case Goal::LetterBox: return OnSquares(level, goal) > 0;
    case Goal::Balloon: return std::ranges::any_of(level.squaresItem, &MyBoardItemSquareData::balloonSpawnPoint);
    case Goal::IceCubeLayer: return !level.IceFreezerBlockData.empty();
    case Goal::IceLayer: return !level.ChocoKulfiBuckets.empty();
    default: return false;
  }
}

// Returns the level with only those things that lie in this area.
CandyLevelData Cut(CandyLevelData level, const MultiBoardBaseData& area) {
  // Takes member pointers because the position fields have different names. A thing belongs to the
  // area that contains its own position. The level is a copy, so the caller's data stays whole,
  // and drops and limits are kept uncut.
  const auto keep = [&](auto& things, auto column, auto row) {
    std::erase_if(things, [&](const auto& thing) { return !area.Contains(thing.*column, thing.*row); });
  };
  keep(level.squaresItem, &MyBoardItemSquareData::x, &MyBoardItemSquareData::y);
  keep(level.squareGroupBlocks, &SquareGroupBlockData::x, &SquareGroupBlockData::y);
  keep(level.ChocoKulfis, &ChocoKulfiItemData::x, &ChocoKulfiItemData::y);
  keep(level.IceFreezerBlockData, &IceFreezerBlockData::x, &IceFreezerBlockData::y);
  keep(level.chocolateBlockItem, &ChocolateBlockItemData::positionX, &ChocolateBlockItemData::positionY);
  keep(level.ChocoKulfiBuckets, &ChocoKulfiBucketData::positionX, &ChocoKulfiBucketData::positionY);
  return level;
}

}  // namespace

int GoalSupply::AwaitedItemsIn(const MultiBoardBaseData& area, const CandyLevelData& level, Goal goal) {
  goal = Folded(goal);
  if (!AreaNeeds::IsWaitedFor(goal)) return 0;
  const CandyLevelData part = Cut(level, area);
  // Leaves out spawned items. BackCarpet is the exception, since its supply depends on free
  // squares rather than on items that are present.
  return goal == Goal::BackCarpet ? MaxItemsFor(part, goal) : OnSquares(part, goal) + InBlocks(part, goal);
}

int GoalSupply::OfAreas(const CandyLevelData& level, Goal goal) {
  // Needs at least one area.
  const MultiBoardBaseData& last = level.multiBoardBase.back();
  // Uses 64 bits, since an endless supply plus other counts might not fit in an int. The result is
  // capped before it is narrowed.
  int64_t sum = MaxItemsFor(Cut(level, last), goal);
  // Compares addresses, so only the last entry itself is skipped, even if another has equal
  // values.
  for (const MultiBoardBaseData& area : level.multiBoardBase)
    sum += &area == &last ? 0 : AwaitedItemsIn(area, level, goal);
  return int(std::min<int64_t>(sum, kEndless));
}

int GoalSupply::MaxItemsFor(const CandyLevelData& level, Goal goal) {
  goal = Folded(goal);
  if (NeverRunsDry(level, goal)) return kEndless;
  const int placed = OnSquares(level, goal);
  if (goal == Goal::BackCarpet) {
    const auto playable = std::ranges::count(level.squaresItem, SquareEnum::Base, &MyBoardItemSquareData::squareType);
    // With carpet on the board, every playable square without it can still supply one: 81 squares
    // with 5 covered give 76. Without any carpet the supply is 0.
    return placed == 0 ? 0 : int(playable) - placed;
  }
  // The limit holds back spawning but never removes what is already placed. With 5 placed and
  // endless spawning, a limit of 20 gives 20, while a limit of 3 still gives 5.
  const int64_t pieces =
      std::min<int64_t>(int64_t(placed) + Spawned(level, goal), std::max(LevelLimit(level, goal), placed));
  // Block contents are added after the limit, so it doesn't restrict them: 20 pieces and 4 in
  // blocks give 24.
  return int(std::min<int64_t>(pieces + InBlocks(level, goal), kEndless));
}
