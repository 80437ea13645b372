/*
 * Decides which squares a multi-colour booster or a magic wand strikes. One pass over the board
 * groups the free pieces by kind. If the selected kind is among them, it is struck together with
 * the other forms of its colour. Otherwise the most common kind is taken, or by chance the second
 * most common if the booster was paired with a power-up. The code also lists the whole board for
 * two boosters and sorts squares into firing order.
 */
#include <algorithm>

#include "engine/objects/Ordered.h"
#include "engine/time/Random.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/multicolour/MultiColorBoosterConsumer.h"
#include "game/shell/settings/GameConfigManager.h"

using namespace CandyDropItemTypeExtensions;
using namespace PowerUpBoard;

namespace {

using Candidates = OrderedMap<DropItemType, Squares>;

constexpr int kAlways = 100;

// `percent` is the chance of the most common kind, not of the second. A propeller at 10 therefore
// mostly gets the second most common kind. Both rockets read the same setting.
struct ComboChance {
  DropItemType partner;
  std::string_view setting;
  int percent;
};

constexpr ComboChance kComboChances[] = {
    {DropItemType::Bomb, "MultiColorBooster.Combo.Bomb", 30},
    {DropItemType::RocketHorizontal, "MultiColorBooster.Combo.Rocket", 20},
    {DropItemType::RocketVertical, "MultiColorBooster.Combo.Rocket", 20},
    {DropItemType::Propeller, "MultiColorBooster.Combo.Propeller", 10},
};

// A piece under an obstacle counts only if the caller allows obstacles and this obstacle can be
// selected. Locked squares are left out, so a piece that one strike has claimed isn't claimed by
// the next.
bool IsCandidate(const MyBoardItemSquareModel& square, bool includeObstacles) {
  const DropCandyItemModel* const drop = square.DropItem();
  if (!drop || drop->IsPowerBoost || DropCandyItemManager::LeavesAtExit(drop->type)) return false;
  if (MyBoardManager::Instance->IsLocked(square.pos)) return false;
  const BoardCandyObstacleItemModel* const obstacle = square.PriorObstacle();
  return !obstacle || (includeObstacles && obstacle->allowMultiColorBoosterSelection);
}

// A blue balloon, for example, also brings the plain blue pieces and the blue boomerangs. The loop
// skips `type`, or its squares would be listed twice. Looking up a form that isn't on the board
// adds an empty entry, which is why the map isn't const.
Squares WithOtherForms(Candidates& candidates, DropItemType type) {
  Squares squares = candidates[type];
  if (!CheckColorCandyAt(type)) return squares;
  const DropItemType color = ToColor(type);
  for (const DropItemType form : {color, ColorToBalloon(color), ColorToBoomerang(color)}) {
    if (form != type) Append(squares, candidates[form]);
  }
  return squares;
}

// Relies on the order of the enum: everything up to RedColor counts as a colour.
size_t CountColorGoals() {
  return size_t(std::ranges::count_if(Match3MyTargetItemManager::Instance->currentItembaseTargetsItem, [](auto& goal) {
    return goal->match3targetItemType <= Match3TargetItemEnum::RedColor;
  }));
}

// Finds the two largest groups in one pass. With sizes 5, 9 and 7, the 9 pushes the 5 down to
// second place, and then the 7 replaces the 5. Of two equal groups the earlier one stays the best.
// If no group qualifies, the result is empty.
Squares ChooseCommonKind(const Candidates& candidates, bool sparesGoals, int percentForTheBest) {
  const Squares none;
  const Squares* best = &none;
  const Squares* second = &none;
  for (const auto& [type, squares] : candidates) {
    if (sparesGoals && Match3MyTargetItemManager::Instance->IsTargetItem(type)) continue;
    if (squares.size() > best->size()) {
      second = std::exchange(best, &squares);
    } else if (squares.size() > second->size()) {
      second = &squares;
    }
  }
  // At 30 percent, a roll of 12 takes the best kind and a roll of 57 the second. Without a second
  // kind the roll doesn't matter.
  return Random::Range(0, kAlways) < percentForTheBest || second->empty() ? *best : *second;
}

}  // namespace

Squares MultiColorBoosterConsumer::GetMultiColorBoosterTriggerPositions(DropItemType selectedType, bool discardTargets,
                                                                        bool includeObstacles) {
  Candidates candidates;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (IsCandidate(square, includeObstacles)) candidates[square.DropItem()->type].push_back(square.pos);
  }
  // Power-ups are never candidates, so a booster paired with one always goes on to the choice
  // below.
  if (candidates.contains(selectedType)) return WithOtherForms(candidates, selectedType);

  // Goals are spared only if a kind was selected and the number of colour goals differs from the
  // number of kinds found. With three colour goals and three kinds on the board, nothing is
  // spared.
  const bool sparesGoals =
      discardTargets && selectedType != DropItemType::None && CountColorGoals() != candidates.size();
  const int percent = GetMultiColorBoosterComboProbability(selectedType);
  const Squares chosen = ChooseCommonKind(candidates, sparesGoals, percent);
  // If the board holds only pieces that are goals, clear them all the same. Otherwise the pair would do nothing.
  return chosen.empty() && sparesGoals ? ChooseCommonKind(candidates, false, percent) : chosen;
}

// Unlike the choice above, this also takes squares that are locked, empty or covered.
Squares MultiColorBoosterConsumer::GetMultiColorBoosterComboTriggerPositions() {
  Squares squares;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (IsRealSquare(square.pos)) squares.push_back(square.pos);
  }
  return squares;
}

// Plain colours and None aren't in the table and get 100, so the most common kind is chosen for
// them.
int MultiColorBoosterConsumer::GetMultiColorBoosterComboProbability(DropItemType selectedType) {
  const ComboChance* const chance = std::ranges::find(kComboChances, selectedType, &ComboChance::partner);
  if (chance == std::end(kComboChances)) return kAlways;
  return GameConfigManager::Instance->GetIntConfiguration(chance->setting, chance->percent);
}

// Higher rows come first, and within a row the lower columns. The squares (2,1), (5,3), (5,0)
// become (5,0), (5,3), (2,1).
void MultiColorBoosterConsumer::SortSquarePositions(Squares& positions) {
  std::ranges::sort(positions, {}, [](SquarePos square) { return std::pair(-square.SquareRow, square.SquareCol); });
}
