/*
 * Decides whether something still keeps play in the active area. IsAnythingLeft runs a chain of
 * independent tests and stops at the first that holds. Except for the last one, about the money
 * bank, they all need an open goal, and they look at the counts in Match3LimitsDataManager, at
 * blocks, at squares or at items in flight. IsWaitedFor answers for a goal alone, from the same
 * three tables and the HoldsArea trait, so a new row in a table changes both answers.
 */
#include "game/board/core/moves/AreaNeeds.h"

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"
#include "game/board/pieces/obstacles/letterbox/LetterBoxManager.h"

namespace {

using Goal = Match3TargetItemEnum;
using Block = SquareGroupBlockType;
using enum ObstacleItemType;

// Both ends belong to the range, in the order of ObstacleItemType. A need for a single kind names
// it twice, as IceLayer4 does.
struct ObstacleNeed {
  Goal goal;
  ObstacleItemType first;
  ObstacleItemType last;
};

// These obstacles keep play in the area for a goal that isn't their family's own. For example, a hit turns IceLayer4
// into IceLayer1, which counts for the goal IceLayer.
constexpr ObstacleNeed kObstacleNeeds[] = {
    {Goal::IceLayer, IceLayer4, IceLayer4},
    {Goal::LeafAndTeddy, LeafAndTeddy1, LeafAndTeddy3},
};

// IsAnythingLeft passes the piece as both ends of the range, so a row stands for exactly one kind.
// LeafAndTeddy is also in kObstacleNeeds, because that goal can wait for pieces as well as for
// obstacles.
constexpr std::pair<Goal, DropItemType> kDropNeeds[] = {
    {Goal::PinkFruit, DropItemType::PinkFruit},
    {Goal::BlueCup, DropItemType::BlueCup},
    {Goal::Penguin, DropItemType::Penguin},
    {Goal::LeafAndTeddy, DropItemType::LeafAndTeddy},
};

// For these goals the presence of the block is enough, whatever it contains. Cream machines aren't
// listed, because they hold the area only while they have stock, which HasCream checks.
constexpr std::pair<Goal, Block> kBlockNeeds[] = {
    {Goal::MilkBottle, Block::MilkBottlesBlock},
    {Goal::HenBlock, Block::HenBlock},
    {Goal::JamCups, Block::JamCupsBlock},
    {Goal::StraberryPie, Block::StraberryPieBlock},
    {Goal::PurpleChocolate, Block::PurpleChocolateBlock},
    {Goal::ChocoKulfi, Block::ChocoKulfiBlock},
};

const Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }

// The type is compared first, so `test` sees only blocks of the wanted type and may rely on that.
template <class Test>
bool HasBlock(Block type, Test test) {
  if (!SquareGroupBlockManager::Instance) return false;
  for (const auto& [position, block] : SquareGroupBlockManager::Instance->SquareGroupBlockModels) {
    if (block->type == type && MyBoardManager::Instance->ValidatePosition(position) && test(*block)) return true;
  }
  return false;
}

// Cream in flight counts as well as stock. If a machine's slot is down to 0 while one cream is
// still flying, the result stays true until that cream has landed.
bool HasCream(Goal goal, size_t slot, int inFlight) {
  if (!Goals().IsOpen(goal)) return false;
  return inFlight > 0 || HasBlock(Block::WhiteYellowCreamMachine, [slot](const SquareGroupBlockModel& machine) {
           // A machine may list fewer amounts than there are slots. With one entry, slot 1 counts
           // as empty instead of being read past the end.
           return slot < machine.itemAmounts.size() && machine.itemAmounts[slot] > 0;
         });
}

bool HasWantedObstacles(const Match3LimitsDataManager& limits) {
  for (const ObstacleFamily& family : ObstacleFamilies::All()) {
    const auto layers = ObstacleFamilies::LayersOf(family);
    // A family with HoldsArea needs at least one layer, listed in the order of the enumeration,
    // because the first and last layers become the ends of the range.
    if ((family.traits & ObstacleFamilies::HoldsArea) != 0 &&
        limits.CheckObstacleTargetItemBoardArea(family.goal, layers.front().type, layers.back().type))
      return true;
  }
  return std::ranges::any_of(kObstacleNeeds, [&](const ObstacleNeed& need) {
    return limits.CheckObstacleTargetItemBoardArea(need.goal, need.first, need.last);
  });
}

bool HasLadybugs() {
  const JarRedBugManager* const jars = JarRedBugManager::Instance;
  return jars && Goals().IsOpen(Goal::JarRedBug) && jars->IsCurrentBoardHavingKLadyBugsForMultiBoard();
}

// A letter box never runs out of letters, so it would keep play in its area until the goal is met. Therefore only the
// last area waits for letter boxes.
bool HasLastLetterBoxes(const Match3LimitsDataManager& limits) {
  const LetterBoxManager* const boxes = LetterBoxManager::Instance;
  // Without a manager no later area can be asked about, so the boxes in this one hold it.
  return limits.CheckObstacleTargetItemBoardArea(Goal::LetterBox, LetterBoxCandy1, LetterBoxCandy1) &&
         !(boxes && boxes->IsNextBoardAreaContainsLetterBoxes(MyBoardManager::Instance->activeBoardAreaIndex));
}

bool HasHiddenKulfi() {
  if (!MyChocoKulfiManager::Instance || !Goals().IsOpen(Goal::ChocoKulfi)) return false;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (MyChocoKulfiManager::Instance->ContainsChocoKulfi(square.pos)) return true;
  }
  return false;
}

// Carpet holds the area only while it is partly laid. Of 8 playable squares, 3 covered ones give
// true, but 0 or 8 give false: the area has no carpet to spread, or is finished.
bool IsPartlyCarpeted() {
  if (!BackCarpetClothManager::Instance || !Goals().IsOpen(Goal::BackCarpet)) return false;
  bool anyCovered = false;
  bool anyBare = false;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    // Squares that aren't playable set neither flag. Otherwise they would count as bare and hold a
    // fully carpeted area.
    if (square.IsPlayable())
      (BackCarpetClothManager::Instance->HasBackCarpet(square.pos) ? anyCovered : anyBare) = true;
  }
  return anyCovered && anyBare;
}

// These tweens hold the area even when HasBlock no longer finds the block they came from.
bool IsBlockStillThrowing() {
  return (Goals().IsOpen(Goal::PurpleChocolate) && Goals().IsChocolateTweenActive()) ||
         (Goals().IsOpen(Goal::ChocoKulfi) && Goals().IsIceBucketTweenActive());
}

}  // namespace

// CheckBoardAreaLimits returns the opposite of this result, so nothing called from here may call
// it, or the two would recurse without end.
bool AreaNeeds::IsAnythingLeft(const Match3LimitsDataManager& limits) {
  for (const auto& [goal, drop] : kDropNeeds) {
    if (limits.CheckDropTargetItemBoardArea(goal, drop, drop)) return true;
  }
  for (const auto& [goal, block] : kBlockNeeds) {
    if (Goals().IsOpen(goal) && HasBlock(block, [](const SquareGroupBlockModel&) { return true; })) return true;
  }
  // The slots 0 and 1 must match the order of itemAmounts in the machine, white before yellow.
  return HasWantedObstacles(limits) || HasLadybugs() || HasLastLetterBoxes(limits) || HasHiddenKulfi() ||
         IsPartlyCarpeted() || HasCream(Goal::WhiteCream, 0, Goals().activeCreamTweenAmount) ||
         HasCream(Goal::YellowCream, 1, Goals().YellowCreamTweenAmount) || IsBlockStillThrowing() ||
         limits.CheckNonTargetItemBoardArea(MoneyBankObstacle, MoneyBankObstacle);
}

// Looks neither at the board nor at whether the goal is open. BackCarpet is named here because
// IsPartlyCarpeted handles it without a table.
bool AreaNeeds::IsWaitedFor(Match3TargetItemEnum goal) {
  const ObstacleFamily* const family = ObstacleFamilies::OfGoal(goal);
  return (family && (family->traits & ObstacleFamilies::HoldsArea) != 0) || goal == Goal::BackCarpet ||
         std::ranges::count(kObstacleNeeds, goal, &ObstacleNeed::goal) > 0 ||
         std::ranges::count(kDropNeeds, goal, &std::pair<Goal, DropItemType>::first) > 0 ||
         std::ranges::count(kBlockNeeds, goal, &std::pair<Goal, Block>::first) > 0;
}
