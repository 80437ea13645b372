/*
 * Sets `isDestroying` and plays the chocolate's own state before the base class destroys the
 * piece; the flag is cleared when its use ends.
 */
#include "game/board/blocks/chocolate/ChocolatePieceObstacleController.h"

REGISTER(ChocolatePieceObstacleView);
REGISTER(ChocolatePieceObstacleController);

void ChocolatePieceObstacleController::AnimateDestroy(SquarePos squarePosition) {
  isDestroying = true;
  PlayState("PurpleChocolateDestroy");
  BoardCandyObstacleItemController::AnimateDestroy(squarePosition);
}

void ChocolatePieceObstacleController::OnUseEnded() {
  BoardCandyObstacleItemController::OnUseEnded();
  isDestroying = false;
}
