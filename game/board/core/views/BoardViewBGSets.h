#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"

// One look of the board.
struct BoardViewBGSets {
  // The places in `sprites`. Unturned, an inner corner has its one square at the lower left and an outer corner its
  // one hole; a side has its squares below; a cross has them at the lower left and the upper right.
  enum Part { CornerInner, CornerOuter, Side, Inside, Cross, Highlight = 6 };

  static void Describe(Description<BoardViewBGSets>& type);
  SpritePtr Get(Part part) const { return size_t(part) < sprites.size() ? sprites[part] : nullptr; }

  std::vector<SpritePtr> sprites;
};
