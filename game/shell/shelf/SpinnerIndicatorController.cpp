/*
 * Makes the turning object and RotateIndicator known by name, and does no work of its own per
 * frame.
 */
#include "game/shell/shelf/SpinnerIndicatorController.h"

#include "engine/objects/GameObject.h"

REGISTER(SpinnerIndicatorController);

void SpinnerIndicatorController::Describe(Description<SpinnerIndicatorController>& type) {
  type.Field("RotateObject", &SpinnerIndicatorController::RotateObject)
      .Call("RotateIndicator", &SpinnerIndicatorController::RotateIndicator);
}
