#pragma once

#include "game/board/pieces/drops/DropCandyItemModel.h"

struct DropCandyItemModelFactory {
  // Returns null for None, RandomDropColor, FourSideRocket and unknown values.
  static DropModelPtr Create(DropItemType dropType);
};
