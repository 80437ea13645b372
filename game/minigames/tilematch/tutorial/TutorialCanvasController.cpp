/*
 * Shows at most one of two hands by hiding both before activating the chosen one. Initialise must
 * run before the static methods are used, because they work through `instance`.
 */
#include "game/minigames/tilematch/tutorial/TutorialCanvasController.h"

#include "engine/objects/GameObject.h"

namespace tilematch {

REGISTER(TutorialCanvasController);

void TutorialCanvasController::Describe(Description<TutorialCanvasController>& type) {
  type.Field("pointerAnimator", &TutorialCanvasController::pointerAnimator)
      .Field("pointerAnimatorFlix", &TutorialCanvasController::pointerAnimatorFlix);
}

void TutorialCanvasController::Initialise() {
  // Must be set first, since ResetPointer reads it.
  instance = this;
  ResetPointer();
}

void TutorialCanvasController::ActivatePointer(Vec3 position, bool flipX) {
  ResetPointer();
  GameObject& hand = flipX ? *instance->pointerAnimatorFlix : *instance->pointerAnimator;
  hand.SetActive(true);
  // Only x and y are taken over, so the depth of the target isn't passed on.
  hand.SetPosition(position.XY());
}

void TutorialCanvasController::ResetPointer() {
  instance->pointerAnimator->SetActive(false);
  instance->pointerAnimatorFlix->SetActive(false);
}

}  // namespace tilematch
