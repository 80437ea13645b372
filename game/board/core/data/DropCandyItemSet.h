#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"

template <class T>
class Description;

// The kinds of pieces that fall into a level. `dropPosibility` has the weight of each kind at the same index. A kind
// with twice the weight falls twice as often.
struct DropCandyItemSet {
  static void Describe(Description<DropCandyItemSet>& type);
  // Returns five colours that are equally likely. The set is always the same.
  static DropCandyItemSet RandomSet();
  // Returns all six colours. Red has the weight 0, so it never falls; the others are equally likely.
  static DropCandyItemSet DefaultSet();
  // Returns `count` kinds of the set in random order, or all of them if the set has fewer.
  std::vector<DropItemType> GetRandomDropTypes(int count) const;

  std::vector<DropItemType> dropItemTypes{};
  std::vector<float> dropPosibility{};
};
