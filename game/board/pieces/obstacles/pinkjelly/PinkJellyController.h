#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/borders/JoiningTiles.h"

// The outline of the pink jelly: one tile, all tiles, and the component that updates them.

class PinkJellyView final : public JoiningTile {
  bool IsFilled(SquarePos square) const override {
    return Holds(square, ObstacleItemType::PinkJelly1, ObstacleItemType::PinkJelly6);
  }
};

class PinkJellysView final : public JoiningTiles {};

class PinkJellyController final : public JoiningTilesController {
 public:
  static void Describe(Description<PinkJellyController>& type);
};
