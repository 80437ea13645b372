/*
 * Holds the touch and movement logic that rubbing tasks share, while derived classes supply the
 * tool's objects and the effect. A touch by the tip opens a phase in which OnUpdate compares the
 * mover's position with the last noted one. Past the threshold, it notes the new position and asks
 * the derived class for one step.
 */
#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

void RubbingTaskController::Describe(Description<RubbingTaskController>& type) {
  type.Base<BaseInteractableTaskController>()
      .Field("SlotId", &RubbingTaskController::SlotId)
      .Field("spineTextureChange", &RubbingTaskController::spineTextureChange)
      .Field("cleanerObject", &RubbingTaskController::cleanerObject)
      .Field("fadeAmount", &RubbingTaskController::fadeAmount)
      .Field("cleaningThreshold", &RubbingTaskController::cleaningThreshold)
      .Field("playDelay", &RubbingTaskController::playDelay)
      .Field("applyClip", &RubbingTaskController::applyClip)
      .Field("FinishClip", &RubbingTaskController::FinishClip);
}

void RubbingTaskController::Skip(Callback<> continueSkip) {
  SkipSoon({this, &RubbingTaskController::ExecuteInstant}, std::move(continueSkip));
}

void RubbingTaskController::OnFinish() {
  if (GameObject* const tool = Mover()) tool->SetActive(false);
}

void RubbingTaskController::NoteToolPosition() {
  if (const GameObject* const tool = Mover()) lastCleanerPosition = tool->Position();
}

void RubbingTaskController::OnOverlap(HitArea& other, bool began) {
  if (&other.Object() != Tip() || (began && !IsEnabled())) return;
  isCleaning = began;
  // Start measuring from here. Otherwise the way the tool has moved since the last rub would count
  // as rubbing.
  if (began) NoteToolPosition();
  OnToolCrossed(began);
}

void RubbingTaskController::OnUpdate() {
  // This comes before the return below, so the sound learns of the release even if the tool is
  // missing or not touching.
  if (Input::TouchEnded()) sound.OnRelease();
  const GameObject* const tool = Mover();
  if (!isCleaning || !tool || Distance(tool->Position(), lastCleanerPosition) <= cleaningThreshold) return;
  NoteToolPosition();
  FadeBasedOnMovement();
}

void RubbingTaskController::AfterPlayDelay(Callback<> effect) {
  // The field itself is overwritten, so the delay doesn't come back after the skip.
  if (IsSkipRunning()) playDelay = 0;
  Tween::After(this, playDelay, effect).SetScaled();
}
