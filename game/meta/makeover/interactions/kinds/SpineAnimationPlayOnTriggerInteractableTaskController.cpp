/*
 * Plays the guest's animation once the tool touches this object. OnOverlap accepts the touch and
 * waits for `playDelay`, StartSpineAnimation hides the tool and starts the track, and
 * SpineAnimationPlay_Complete brings the tool back and completes the part. PlayAfterComplete does
 * much the same without a touch, but during a skip it goes directly to the last pose. The track
 * counter is shared by all objects of this class.
 */
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTriggerInteractableTaskController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(SpineAnimationPlayOnTriggerInteractableTaskController);

void SpineAnimationPlayOnTriggerInteractableTaskController::Describe(
    Description<SpineAnimationPlayOnTriggerInteractableTaskController>& type) {
  type.Base<SpineTrackTaskController>()
      .Field("IsAfterTriggerAnimInLoop",
             &SpineAnimationPlayOnTriggerInteractableTaskController::IsAfterTriggerAnimInLoop)
      .Field("IsMoveAndTriggerDifferent",
             &SpineAnimationPlayOnTriggerInteractableTaskController::IsMoveAndTriggerDifferent)
      .Field("TriggerObject", &SpineAnimationPlayOnTriggerInteractableTaskController::TriggerObject)
      .Field("MoveObject", &SpineAnimationPlayOnTriggerInteractableTaskController::MoveObject)
      .Field("CanIgnoreObjectOff", &SpineAnimationPlayOnTriggerInteractableTaskController::CanIgnoreObjectOff)
      .Field("OnAnimationStart", &SpineAnimationPlayOnTriggerInteractableTaskController::OnAnimationStart)
      .Field("OnAnimationStartCalledAfterDelay",
             &SpineAnimationPlayOnTriggerInteractableTaskController::OnAnimationStartCalledAfterDelay)
      .Field("OnAnimationFinish", &SpineAnimationPlayOnTriggerInteractableTaskController::OnAnimationFinish)
      .Field("playDelay", &SpineAnimationPlayOnTriggerInteractableTaskController::playDelay);
}

void SpineAnimationPlayOnTriggerInteractableTaskController::Init() {
  // A part that is set up again may be started by a touch again.
  fired = false;
  if (TriggerObject && !IsMoveAndTriggerDifferent) MoveObject = TriggerObject;
}

void SpineAnimationPlayOnTriggerInteractableTaskController::OnOverlap(HitArea& other, bool began) {
  // `fired` is set last in this condition, so a touch by another object, or one while the part is
  // off, doesn't use up the single start. Without a `TriggerObject`, no touch matches.
  if (!began || !IsEnabled() || &other.Object() != TriggerObject || std::exchange(fired, true)) return;
  // Listeners hear of the touch at once, but of the animation only later: with a `playDelay` of
  // 0.5, OnAnimationStartCalledAfterDelay follows 0.5 seconds after this.
  OnAnimationStart.Raise();
  Tween::After(this, playDelay, &SpineAnimationPlayOnTriggerInteractableTaskController::StartSpineAnimation)
      .SetScaled();
}

void SpineAnimationPlayOnTriggerInteractableTaskController::StartSpineAnimation() {
  // The part may have been completed during the delay, for instance by a skip. Going on would hide
  // the tool and play the animation after the part's end.
  if (isComplete) return;
  OnAnimationStartCalledAfterDelay.Raise();
  GameDelegates::Raise_OnInteractabeTaskHide();
  ShowMoveObject(false);
  TakeTrackAndPlay(CurrentRunningTrackIndex, {this, [this] { SpineAnimationPlay_Complete(true); }});
}

void SpineAnimationPlayOnTriggerInteractableTaskController::PlayAfterComplete() {
  if (IsSkipRunning()) return CheckForEvents(nullptr);
  Tween::After(this, playDelay, [this] {
    ShowMoveObject(false);
    if (!isMultipleAnimationAllowed && !IsAnimationRunning(0)) OnAnimationStart.Raise();
    TakeTrackAndPlay(CurrentRunningTrackIndex, {this, [this] { SpineAnimationPlay_Complete(false); }});
  }).SetScaled();
}

// `CanIgnoreObjectOff` blocks showing as well as hiding, so the tool then simply keeps the state
// it has.
void SpineAnimationPlayOnTriggerInteractableTaskController::ShowMoveObject(bool shown) {
  if (MoveObject && !CanIgnoreObjectOff) MoveObject->SetActive(shown);
}

void SpineAnimationPlayOnTriggerInteractableTaskController::SpineAnimationPlay_Complete(bool withEvents) {
  ShowMoveObject(true);
  if (withEvents) GameDelegates::Raise_OnInteractabeTaskShow();
  OnAnimationFinish.Raise();
  SwitchOff();
  ReleaseTrackIfAsked();
  PlayAfterAnimation(IsAfterTriggerAnimInLoop);
  CompleteOnce();
}
