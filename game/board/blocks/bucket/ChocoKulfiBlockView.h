#pragma once

#include "game/board/blocks/SquareGroupBlockView.h"

// Sorts all parts of the bucket together, in front of the other blocks.
class ChocoKulfiBlockView final : public LayeredBlockView {
 public:
  static void Describe(Description<ChocoKulfiBlockView>& type);
  void SetOrderLayer(int order, int baseSortingOrder) override;

  Ref<Sorting> mySortingGroup;
  int extraOrder = 6500;
};
