/*
 * Holds what the rubbing parts share: choosing the object that moves, storing the slot's end
 * state, working out a step, and finishing. SlotFadeOnTriggerInteractableTaskController, for
 * example, calls Step for a movement, shows the result with SetAlpha, and calls Conclude once its
 * own completion check is met. PlayAfterComplete reaches the end state without the player, by a
 * tween.
 */
#include "game/meta/makeover/interactions/kinds/SlotFadeTaskController.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

void SlotFadeTaskController::Describe(Description<SlotFadeTaskController>& type) {
  type.Base<RubbingTaskController>()
      .Field("myParticle", &SlotFadeTaskController::myParticle)
      .Field("makeoverSpineSlotsLoader", &SlotFadeTaskController::makeoverSpineSlotsLoader)
      .Field("isCleaningAndMovingdiffernt", &SlotFadeTaskController::isCleaningAndMovingdiffernt)
      .Field("MoveObject", &SlotFadeTaskController::MoveObject)
      .Field("operationType", &SlotFadeTaskController::operationType)
      .Field("canNotSave", &SlotFadeTaskController::canNotSave)
      .Field("onFadeValueChange", &SlotFadeTaskController::onFadeValueChange);
}

void SlotFadeTaskController::Init() {
  if (cleanerObject) {
    // By default the object that rubs is also the one that moves, and this replaces a `MoveObject`
    // set in the data. Only with the flag on can Mover() differ from Tip().
    if (!isCleaningAndMovingdiffernt) MoveObject = cleanerObject;
    NoteToolPosition();
    GameDelegates::Raise_OnShowSpineAnimationProgressBar();
  }
  SaveFinalState();
}

void SlotFadeTaskController::SaveFinalState() {
  // EndValue is exactly 0 or 1, so the cast to int loses nothing.
  if (!canNotSave && makeoverSpineSlotsLoader) makeoverSpineSlotsLoader->SetValueFor(SlotId, int(EndValue()), true);
}

void SlotFadeTaskController::OnToolCrossed(bool entered) {
  if (entered) return GameDelegates::Raise_OnInteractabeTaskDragStart();
  // The tool also leaves the area because this part is complete and is switched off. The player is still dragging then.
  // Reporting the end of the drag would stop the progress bar before it has reached its new value.
  if (!isComplete) GameDelegates::Raise_OnInteractabeTaskDragEnd();
}

float SlotFadeTaskController::Alpha() const { return spineTextureChange->GetAlphaValue(SlotId); }

void SlotFadeTaskController::SetAlpha(float alpha) { spineTextureChange->ToggleAttachment(SlotId, alpha); }

float SlotFadeTaskController::Step() {
  // Start from the alpha that the slot has now, not from the old `value`. The caller must
  // therefore pass `value` on to SetAlpha, or the next step begins at the same alpha again.
  const float alpha = Alpha();
  value = Clamp01(alpha + fadeAmount * Clock::Delta() * float(operationType));
  std::ranges::for_each(myParticle, TaskEffects::Start);
  PlayAudio();
  return std::abs(value - alpha);
}

void SlotFadeTaskController::Conclude(float takenBack) {
  GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(-takenBack);
  Complete();
  SwitchOff();
}

// The tween starts from the alpha that the slot has when the delay is over, so a half-faded slot
// goes on from there. With Decrease and an alpha of 0.4, it runs from 0.4 to 0, while `value` is 0
// from the beginning.
void SlotFadeTaskController::PlayAfterComplete() {
  SaveFinalState();
  AfterPlayDelay({this, [this] {
                    OnEffectBegins();
                    value = EndValue();
                    Tween::Value(this, Alpha(), value, kEffectSeconds, [this](float alpha) { SetAlpha(alpha); });
                  }});
}
