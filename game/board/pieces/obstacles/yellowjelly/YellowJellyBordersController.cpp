/*
 * Registers the three outline classes and binds the controller's view to its field name in the
 * data.
 */
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyBordersController.h"

REGISTER(YellowJellyBorderView);
REGISTER(YellowJellyBordersView);
REGISTER(YellowJellyBordersController);

void YellowJellyBordersController::Describe(Description<YellowJellyBordersController>& type) {
  type.Field("yellowJellyBordersView", &YellowJellyBordersController::view);
}
