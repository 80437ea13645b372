#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

#include "engine/time/Clock.h"

BoardCandyObstacleItemModel::BoardCandyObstacleItemModel() : lastHitTime(float(Clock::SinceScene())) {}
