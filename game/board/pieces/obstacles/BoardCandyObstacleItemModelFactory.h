#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

struct BoardCandyObstacleItemModelFactory {
  // None, and an error in the log, for what is no obstacle of a square: ropes, belts, carpet, JarRedBug5.
  static ObstacleModelPtr Create(ObstacleItemType obstacleItemType, SquarePos position);
};
