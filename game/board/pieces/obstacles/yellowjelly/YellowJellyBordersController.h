#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/borders/JoiningTiles.h"

// The outline of the yellow jelly: one tile, all tiles, and the component that updates them.

class YellowJellyBorderView final : public JoiningTile {
  bool IsFilled(SquarePos square) const override {
    return Holds(square, ObstacleItemType::YellowJelly1, ObstacleItemType::YellowJelly1);
  }
};

class YellowJellyBordersView final : public JoiningTiles {};

class YellowJellyBordersController final : public JoiningTilesController {
 public:
  static void Describe(Description<YellowJellyBordersController>& type);
};
