#pragma once

#include "game/board/pieces/drops/DropCandyItemModel.h"

struct DropCandyItemModelFactory {
  // None for None, RandomDropColor, FourSideRocket and unknown numbers.
  static DropModelPtr Create(DropItemType dropType);
};
