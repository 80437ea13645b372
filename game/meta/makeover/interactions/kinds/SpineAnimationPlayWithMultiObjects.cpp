/*
 * Plays the guest's animation when the trigger object, or an object with the right tag, touches
 * this one. OnOverlap keeps the touching area in `triggerCollision`, which also bars further
 * touches until Init clears it. If animations may not overlap and track 0 is busy, the start waits
 * until that animation completes. StartSpineAnimation hides the moved object;
 * SpineAnimationPlay_Complete shows it again if wanted, enables the area and completes the part.
 */
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayWithMultiObjects.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(SpineAnimationPlayWithMultiObjects);

void SpineAnimationPlayWithMultiObjects::Describe(Description<SpineAnimationPlayWithMultiObjects>& type) {
  type.Base<SpineTrackTaskController>()
      .Field("IsMoveAndTriggerDifferent", &SpineAnimationPlayWithMultiObjects::IsMoveAndTriggerDifferent)
      .Field("canOffObjectMoveDuringMove", &SpineAnimationPlayWithMultiObjects::canOffObjectMoveDuringMove)
      .Field("IsThereMultipleObject", &SpineAnimationPlayWithMultiObjects::IsThereMultipleObject)
      .Field("objectsTag", &SpineAnimationPlayWithMultiObjects::objectsTag)
      .Field("TriggerObject", &SpineAnimationPlayWithMultiObjects::TriggerObject)
      .Field("MoveObject", &SpineAnimationPlayWithMultiObjects::MoveObject)
      .Field("OnAnimationStart", &SpineAnimationPlayWithMultiObjects::OnAnimationStart)
      .Field("OnAnimationCompleted", &SpineAnimationPlayWithMultiObjects::OnAnimationCompleted);
}

void SpineAnimationPlayWithMultiObjects::Init() {
  triggerCollision = nullptr;
  if (!IsMoveAndTriggerDifferent) MoveObject = TriggerObject;
  if (MoveObject) initialTriggerObjectPosition = MoveObject->Position();
}

void SpineAnimationPlayWithMultiObjects::OnFinish() {
  // Lowers the counter that StartSpineAnimation raises, for example from 2 to 1. The max keeps it
  // from falling below 0.
  if (myTrackIndex != kNoTrack) CurrentRunningTrackIndex = std::max(CurrentRunningTrackIndex - 1, 0);
  SpineTrackTaskController::OnFinish();
}

bool SpineAnimationPlayWithMultiObjects::IsFiredBy(const HitArea& area) const {
  return &area.Object() == TriggerObject || IsTagged(area);
}

void SpineAnimationPlayWithMultiObjects::OnOverlap(HitArea& other, bool began) {
  if (!began || !IsEnabled() || triggerCollision || !IsFiredBy(other)) return;
  GameDelegates::Raise_OnInteractabeTaskHide();
  triggerCollision = &other;
  // The area stays off for as long as this part uses it, which includes the wait for track 0.
  other.SetEnabled(false);
  if (IsTagged(other)) MoveObject = &other.Object();
  if (WaitsForTrack()) return AfterRunningAnimation({this, [this] { StartSpineAnimation(true); }});
  StartSpineAnimation(true);
}

void SpineAnimationPlayWithMultiObjects::PlayAfterComplete() {
  if (IsSkipRunning()) return CheckForEvents(nullptr);
  // In this case the part only waits for the other animation and then completes. It doesn't start
  // one of its own.
  if (WaitsForTrack()) return AfterRunningAnimation({this, [this] { SpineAnimationPlay_Complete(false); }});
  StartSpineAnimation(false);
}

// There must be an animation on track 0, which both callers check with WaitsForTrack. `pending` is
// held by a shared pointer, so copies of the lambda share one callback, and the first completion
// takes it out for all of them.
void SpineAnimationPlayWithMultiObjects::AfterRunningAnimation(Callback<> next) {
  // Call `next` only once. A looping animation completes again and again.
  const auto once = [this, pending = std::make_shared<Callback<>>(std::move(next))] {
    const Callback<> step = std::exchange(*pending, nullptr);
    // This part may have been skipped while it waited.
    if (!isComplete) step();
  };
  skeletonAnimation->Current(0)->OnComplete(this, once);
}

void SpineAnimationPlayWithMultiObjects::StartSpineAnimation(bool withEvents) {
  if (MoveObject) MoveObject->SetActive(false);
  OnAnimationStart.Raise();
  // Parts that may play together each take the next track. Starting from 0, the first gets track 0
  // and the second track 1, and the counter is then 2.
  PlayOnTrack(isMultipleAnimationAllowed ? CurrentRunningTrackIndex++ : 0,
              {this, [this, withEvents] { SpineAnimationPlay_Complete(withEvents); }});
}

void SpineAnimationPlayWithMultiObjects::SpineAnimationPlay_Complete(bool withEvents) {
  if (withEvents) GameDelegates::Raise_OnInteractabeTaskShow();
  if (MoveObject && !canOffObjectMoveDuringMove) {
    // Move the object while it is still hidden, so that the player doesn't see it jump.
    MoveObject->SetPosition(initialTriggerObjectPosition);
    MoveObject->SetActive(true);
  }
  if (triggerCollision) triggerCollision->SetEnabled(true);
  ReleaseTrackIfAsked();
  if (withEvents) OnAnimationCompleted.Raise();
  SwitchOff();
  PlayAfterAnimation(false);
  CompleteOnce();
}
