#pragma once

#include <set>
#include <span>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"

struct DropCandyItemSet;
struct Match3DropTargetItemData;

// The kinds that fall into the running level and their weights; both lists have one length.
class DropCandyItemSetModel {
 public:
  using Targets = std::span<const Match3DropTargetItemData>;

  DropCandyItemSetModel() = default;
  explicit DropCandyItemSetModel(const DropCandyItemSet& set);

  // By weight; None from an empty set. In the additional mode any of the six colours, whatever the set holds.
  DropItemType GetRandomDropType(bool additionalDropMode) const;
  // A copy without the first entry of that kind.
  DropCandyItemSetModel GetSubDropSet(DropItemType exclude) const;

  // Weakens the rarest colour that nothing needs. False when there is none.
  bool EasyModeAdjust(Targets targets, const std::set<DropItemType>& excludeDrops);
  // Evens the weights out. False, and no change, on a level that needs any colour.
  bool HardModeAdjust(Targets targets, int hardnessFactor, const std::set<DropItemType>& excludeDrops);

  std::vector<DropItemType> dropItemTypes;
  std::vector<float> dropPosibilities;
};
