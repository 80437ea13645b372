#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"

template <class T>
class Description;

// The kinds that fall into a level, and the relative weight of each at the same index.
struct DropCandyItemSet {
  static void Describe(Description<DropCandyItemSet>& type);
  // Five colours, equally likely.
  static DropCandyItemSet RandomSet();
  // Five colours, of which red has the weight 0.
  static DropCandyItemSet DefaultSet();
  // So many kinds of the set, in a random order.
  std::vector<DropItemType> GetRandomDropTypes(int count) const;

  std::vector<DropItemType> dropItemTypes{};
  std::vector<float> dropPosibility{};
};
