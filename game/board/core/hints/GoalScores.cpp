/*
 * Adds up what the unfinished goals still need by walking over all squares of the board, with
 * nothing cached between calls. WorkLeft asks WorkFor about each goal, and WorkFor picks a
 * measure: pieces still to collect, layers still to break, or squares still to fall. The public
 * functions are these same measures. They read the singletons of the board, so a number holds only
 * until the board changes.
 */
#include "game/board/core/hints/GoalScores.h"

#include <algorithm>

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"

namespace {

using Goal = Match3TargetItemEnum;
using namespace GoalScores;

// Stands for the way of a piece that isn't on the board yet, whose real way can't be known.
constexpr int kWayOfUnborn = 25;
// Bounds the walk in WayDown, which could otherwise go round forever if portals lead back up.
constexpr int kLongestWay = 50;
constexpr int kBlueCartoonScore = 500;

// Calls `score` once for each square and adds the results. Without a board the sum is 0.
template <class Score>
int SumOverSquares(Score score) {
  const MyBoardManager::Squares* const squares = MyBoardManager::Instance->GetAllSquares();
  if (!squares) return 0;
  int sum = 0;
  for (const MyBoardItemSquareModel& square : *squares) sum += score(square);
  return sum;
}

bool Holds(const MyBoardItemSquareModel& square, DropItemType kind) {
  return square.HasDropItem() && square.DropItem()->type == kind;
}

// Adds the durability of each obstacle in the pile whose base type matches, so all stages of one
// obstacle count together. Only the obstacle's type is reduced to its base, so `baseType` must
// already be one.
int LayersOn(const MyBoardItemSquareModel& square, ObstacleItemType baseType) {
  if (!square.container) return 0;
  int layers = 0;
  for (const ObstacleModelPtr& obstacle : square.container->obstaclesItemModel) {
    if (BoardCandyObstacleItemTypeExtension::GetBaseItemObstacleType(obstacle->type) == baseType) {
      layers += obstacle->durability;
    }
  }
  return layers;
}

// Straight down comes first, and the diagonals count only if that square is missing or not
// playable. Returns null at the bottom of the way.
const MyBoardItemSquareModel* NextBelow(SquarePos position) {
  for (const SquarePos step : {SquarePos::Down, SquarePos::BottomLeft, SquarePos::BottomRight}) {
    const MyBoardItemSquareModel* const square = (position + step).squareItemModel();
    if (square && square->IsPlayable()) return square;
  }
  return nullptr;
}

// Follows one piece down and counts its steps. A portal counts as one step and is tried before the
// squares below. The way ends at an exit, where nothing is below, or once the steps exceed
// kLongestWay.
int WayDown(SquarePos position) {
  const MyMatch3ItemSpawnController* const portals = MyMatch3ItemSpawnController::Instance;
  int steps = 0;
  while (steps <= kLongestWay) {
    if (portals && portals->IsMatch3PortalInPoint(position)) {
      position = portals->GetPortalOutPointOf(position);
      ++steps;
      continue;
    }
    const MyBoardItemSquareModel* const next = NextBelow(position);
    if (!next) break;
    position = next->pos;
    ++steps;
    if (next->isExitZone) break;
  }
  return steps;
}

// Example: 3 are still to collect and the level count is 1, so 2 are unborn and add 2 * 25 = 50.
// If the one on the board has 4 squares to fall, the result is 54.
int PathScore(Goal kind, DropItemType drop) {
  const Match3TargetItemBaseModel* const goal = Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(kind);
  if (!goal) return 0;
  const int unborn = std::max(0, goal->Remaining() - Match3LimitsDataManager::Instance->GetLevelCount(drop));
  return kWayOfUnborn * unborn +
         SumOverSquares([drop](const auto& square) { return Holds(square, drop) ? WayDown(square.pos) : 0; });
}

// A sweep removes all pieces of one colour. Returns how many sweeps the goal needs, if each finds as many pieces as lie
// on the board now.
int SweepsFor(const Match3TargetItemBaseModel& goal) {
  // The cast relies on a colour having the same value in both enums, so it suits colour goals
  // only.
  const auto color = DropItemType(goal.match3targetItemType);
  // At least 1, because the next line divides by it. If the colour is missing from the board, the
  // result is one sweep for each remaining piece.
  const int there = std::max(1, SumOverSquares([color](const auto& square) { return int(Holds(square, color)); }));
  // Rounds up: with 10 remaining and 4 on the board, (10 + 3) / 4 gives 3 sweeps.
  return (goal.Remaining() + there - 1) / there;
}

// Colours and obstacle families are handled before the switch, so a case for one of them there
// would not be reached. An entry with one number leaves the sweeps at 0, which means that sweeps
// can't finish the goal.
Work WorkFor(const Match3TargetItemBaseModel& goal) {
  const Goal kind = goal.match3targetItemType;
  if (GameplayCandyHintsManager::CheckIsColorType(kind)) return {goal.Remaining(), SweepsFor(goal)};
  const ObstacleFamily* const family = ObstacleFamilies::OfGoal(kind);
  if (family && (family->traits & ObstacleFamilies::HintsCountHits) != 0)
    return {GetBaseObstacleDurabilityScore(family->layers[0].type)};
  switch (kind) {
    case Goal::JamCups: return {goal.Remaining(), goal.Remaining()};
    case Goal::SunFlower:
    case Goal::MilkBottle: return {goal.Remaining()};
    case Goal::BackCarpet: return {0, goal.Remaining()};
    case Goal::BlueCup: return {GetBlueCupDurabilityScore()};
    case Goal::ChocoKulfi: return {GetChocoKulfiDurabilityScore()};
    case Goal::PinkFruit: return {GetPinkFruitDurabilityScore()};
    case Goal::StraberryPie: return {GetBaseBlockDurabilityScore(SquareGroupBlockType::StraberryPieBlock)};
    case Goal::Penguin: return {GetPenguinDurabilityScore()};
    case Goal::LeafAndTeddy: return {GetLeafAndTeddyDurabilityScore()};
    case Goal::BlueCartoon: return {kBlueCartoonScore};
    default: return {};
  }
}

// The ice on the floor belongs to MyChocoKulfiManager and not to the square's pile of obstacles,
// so LayersOn can't count it.
int IceOn(SquarePos position) {
  const MyChocoKulfiManager* const floor = MyChocoKulfiManager::Instance;
  const auto ice = floor ? floor->GetIceObstacle(position) : nullptr;
  return ice ? ice->durability : 0;
}

}  // namespace

Work GoalScores::WorkLeft() {
  Work sum;
  // Starts at 1 so that only a goal with a 0 can bring it down to 0.
  Work least{1, 1};
  for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->GetUnfinishedTargets()) {
    const Work work = WorkFor(*goal);
    sum.hits += work.hits;
    sum.sweeps += work.sweeps;
    least = {std::min(least.hits, work.hits), std::min(least.sweeps, work.sweeps)};
  }
  // One goal that hits can't finish makes the whole sum of hits meaningless, and the same goes for
  // sweeps. Example: goals with {5, 2} and {3, 0} give {8, 0}. If no goal is unfinished, both are
  // 0.
  return {least.hits > 0 ? sum.hits : 0, least.sweeps > 0 ? sum.sweeps : 0};
}

int GoalScores::GetBaseObstacleDurabilityScore(ObstacleItemType baseType) {
  const bool isFloorIce = baseType == ObstacleItemType::IceLayer1;
  return SumOverSquares(
      [=](const auto& square) { return isFloorIce ? IceOn(square.pos) : LayersOn(square, baseType); });
}

int GoalScores::GetBaseBlockDurabilityScore(SquareGroupBlockType blockType) {
  if (!SquareGroupBlockManager::Instance) return 0;
  int sum = 0;
  for (const auto& [position, block] : SquareGroupBlockManager::Instance->SquareGroupBlockModels) {
    // A block can be listed under several squares, but counts only at its main one. A block with
    // durability 3 on four squares adds 3, not 12.
    if (block->type == blockType && position == block->mainPosition) sum += block->durability;
  }
  return sum;
}

int GoalScores::GetPinkFruitDurabilityScore() {
  return SumOverSquares([](const auto& square) {
    return Holds(square, DropItemType::PinkFruit) ? LayersOn(square, ObstacleItemType::PinkJelly1) : 0;
  });
}

int GoalScores::GetChocoKulfiDurabilityScore() {
  const MyChocoKulfiManager* const floor = MyChocoKulfiManager::Instance;
  if (!floor) return 0;
  return SumOverSquares(
      [floor](const auto& square) { return floor->ContainsChocoKulfi(square.pos) ? IceOn(square.pos) : 0; });
}

int GoalScores::GetBlueCupDurabilityScore() { return PathScore(Goal::BlueCup, DropItemType::BlueCup); }

int GoalScores::GetPenguinDurabilityScore() { return PathScore(Goal::Penguin, DropItemType::Penguin); }

int GoalScores::GetLeafAndTeddyDurabilityScore() { return PathScore(Goal::LeafAndTeddy, DropItemType::LeafAndTeddy); }
