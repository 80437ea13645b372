/*
 * Holds what the parts of a hands-on task share: getting ready for a play, reporting completion
 * and skipping. AddSpineAction must come before each play, because it sets the callback that
 * Complete calls.
 */
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/InteractionReport.h"

void BaseInteractableTaskController::Describe(Description<BaseInteractableTaskController>& type) {
  type.Field("waitTime", &BaseInteractableTaskController::waitTime)
      .Field("MyProgressCount", &BaseInteractableTaskController::MyProgressCount);
}

void BaseInteractableTaskController::Complete() {
  // Set this before the callback. CharacterSpinePlayableController then looks for a part that is
  // still open, and would otherwise find this one.
  isComplete = true;
  DebugClass::DebugNormalMessage("Complete currentSpine.PlayableSpineObjects[", MyProgressCount, "] : ", NameOf(this));
  completeAction(MyProgressCount);
  InteractionReport::Completed();
}

void BaseInteractableTaskController::AddSpineAction(Callback<int> action) {
  completeAction = std::move(action);
  // Reset the state before Init, which comes last and so may still switch something off again.
  isComplete = false;
  SetEnabled(true);
  for (HitArea* const area : Object().GetAll<HitArea>()) area->SetEnabled(true);
  Init();
}

bool BaseInteractableTaskController::IsSkipRunning() { return CharacterSpinePlayableController::isSkipRunning; }

// Guards against a second report, which would add this part's progress to the bar twice.
void BaseInteractableTaskController::CompleteOnce() {
  if (!isComplete) Complete();
}

void BaseInteractableTaskController::SwitchOff() { Object().SetActive(false); }

void BaseInteractableTaskController::SkipSoon(Callback<> step, Callback<> continueSkip) {
  Tween::After(this, 0, [step, continueSkip] {
    // `step` should leave this part complete. ContinueSkip picks the first open part, so it would
    // skip this one again.
    step();
    continueSkip();
  });
}
