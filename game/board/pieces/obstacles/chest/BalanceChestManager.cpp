/*
 * Hands each move to the chests through the shared walk over top obstacles, whichever chest type
 * each has at that moment.
 */
#include "game/board/pieces/obstacles/chest/BalanceChestManager.h"

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

REGISTER(BalanceChestManager);

void BalanceChestManager::RegisterMove() {
  PerMoveObstacleController::RegisterMoveOnAll(ObstacleItemType::ChestObstacle1, ObstacleItemType::ChestObstacle3);
}
