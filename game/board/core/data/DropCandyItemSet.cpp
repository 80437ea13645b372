/*
 * Describes a level's set of falling pieces, builds two fixed sets and draws random kinds from a
 * set.
 */
#include "game/board/core/data/DropCandyItemSet.h"

#include "engine/objects/Description.h"
#include "game/board/core/level/I_EnumerableExtensionsProvider.h"

void DropCandyItemSet::Describe(Description<DropCandyItemSet>& type) {
  type.Field("dropItemTypes", &DropCandyItemSet::dropItemTypes)
      .Field("dropPosibility", &DropCandyItemSet::dropPosibility);
}

DropCandyItemSet DropCandyItemSet::RandomSet() {
  using enum DropItemType;
  return {{BlueColor, GreenColor, YellowColor, PurpleColor, OrangeColor}, {10, 10, 10, 10, 10}};
}

DropCandyItemSet DropCandyItemSet::DefaultSet() {
  using enum DropItemType;
  return {{BlueColor, GreenColor, YellowColor, PurpleColor, OrangeColor, RedColor}, {100, 100, 100, 100, 100, 0}};
}

std::vector<DropItemType> DropCandyItemSet::GetRandomDropTypes(int count) const {
  // Shuffles a copy, so the kinds in the set stay lined up with their weights.
  std::vector<DropItemType> kinds = dropItemTypes;
  I_EnumerableExtensionsProvider::Shuffle(kinds);
  // The weights play no part here. With six kinds, a count of 9 gives 6 and -1 gives none.
  kinds.resize(std::clamp(count, 0, int(kinds.size())));
  return kinds;
}
