/*
 * Registers the outline components of the pink jelly and describes the controller's `view` field.
 */
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyController.h"

REGISTER(PinkJellyView);
REGISTER(PinkJellysView);
REGISTER(PinkJellyController);

void PinkJellyController::Describe(Description<PinkJellyController>& type) {
  type.Field("PinkJellysView", &PinkJellyController::view);
}
