#pragma once

#include <set>
#include <span>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"

struct DropCandyItemSet;
struct Match3DropTargetItemData;

// The kinds of pieces that fall in the running level. `dropPosibilities` has the weight of each entry in
// `dropItemTypes`.
class DropCandyItemSetModel {
 public:
  using Targets = std::span<const Match3DropTargetItemData>;

  DropCandyItemSetModel() = default;
  explicit DropCandyItemSetModel(const DropCandyItemSet& set);

  // Returns a random kind by weight, or None if the set is empty. With `additionalDropMode` returns any of the six
  // colours, even those that are not in the set.
  DropItemType GetRandomDropType(bool additionalDropMode) const;
  // Returns a copy without the first entry of this kind.
  DropCandyItemSetModel GetSubDropSet(DropItemType exclude) const;

  // Makes the level easier: one colour falls more rarely, so that the others match more often. This is the rarest of
  // the colours that the level doesn't need. The level needs the colours of its goals (`targets`) and `excludeDrops`.
  // If it needs all colours, changes nothing and returns false.
  bool EasyModeAdjust(Targets targets, const std::set<DropItemType>& excludeDrops);
  // Makes the level harder: raises all weights equally, so that they differ less. If the level needs a colour, changes
  // nothing and returns false.
  bool HardModeAdjust(Targets targets, int hardnessFactor, const std::set<DropItemType>& excludeDrops);

  std::vector<DropItemType> dropItemTypes;
  std::vector<float> dropPosibilities;
};
