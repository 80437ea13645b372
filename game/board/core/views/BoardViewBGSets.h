#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"

// The pictures of the board's rim, and of the light on shining tiles.
struct BoardViewBGSets {
  // The index of each picture in `sprites`. A piece of the rim lies on a corner where four squares meet, and is turned
  // as needed. Unturned, it is for this corner:
  //   CornerInner: only the lower left square is playable.
  //   CornerOuter: all but the lower left square are playable.
  //   Side: only the two lower squares are playable.
  //   Inside: all four squares are playable.
  //   Cross: only the lower left and the upper right square are playable.
  // Highlight is the light on a shining tile.
  enum Part { CornerInner, CornerOuter, Side, Inside, Cross, Highlight = 6 };

  static void Describe(Description<BoardViewBGSets>& type);
  SpritePtr Get(Part part) const { return size_t(part) < sprites.size() ? sprites[part] : nullptr; }

  std::vector<SpritePtr> sprites;
};
