#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

struct BoardCandyObstacleItemModelFactory {
  // Returns null and logs an error for types that have no such model: ropes, belts, the carpet, and JarRedBug5.
  static ObstacleModelPtr Create(ObstacleItemType obstacleItemType, SquarePos position);
};
