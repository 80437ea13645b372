/*
 * Starts the guest's animation on a tap and completes the part when it ends. Init switches the hit
 * area on and the first tap switches it off, so the area's enabled state is what prevents a second
 * start. PlayAfterComplete plays the same animation without a tap, or goes straight to the last
 * pose during a skip. Both kinds of playback end in SpineAnimationPlay_Complete.
 */
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTapOnObject.h"

#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"

REGISTER(SpineAnimationPlayOnTapOnObject);

void SpineAnimationPlayOnTapOnObject::Describe(Description<SpineAnimationPlayOnTapOnObject>& type) {
  type.Base<SpineTrackTaskController>()
      .Field("myColider", &SpineAnimationPlayOnTapOnObject::myColider)
      .Field("OnAnimationStart", &SpineAnimationPlayOnTapOnObject::OnAnimationStart)
      .Field("OnAnimationFinish", &SpineAnimationPlayOnTapOnObject::OnAnimationFinish)
      .Call("DirectComplete", &SpineAnimationPlayOnTapOnObject::DirectComplete);
}

void SpineAnimationPlayOnTapOnObject::Init() {
  // An area set in the data wins; otherwise this object's own is used. With neither, OnPressed
  // ignores the taps.
  if (!myColider) myColider = Object().Get<HitArea>();
  if (myColider) myColider->SetEnabled(true);
}

void SpineAnimationPlayOnTapOnObject::OnPressed(const Touch&) {
  // Two fingers may tap in the same frame, but the animation must start only once.
  if (!myColider || !myColider->IsEnabled()) return;
  myColider->SetEnabled(false);
  GameDelegates::Raise_OnInteractabeTaskHide();
  OnAnimationStart.Raise();
  TakeTrackAndPlay(CurrentRunningTrackIndex, {this, [this] { SpineAnimationPlay_Complete(true); }});
}

void SpineAnimationPlayOnTapOnObject::PlayAfterComplete() {
  if (IsSkipRunning()) return CheckForEvents(nullptr);
  if (!isMultipleAnimationAllowed && !IsAnimationRunning(0)) OnAnimationStart.Raise();
  TakeTrackAndPlay(CurrentRunningTrackIndex, {this, [this] { SpineAnimationPlay_Complete(false); }});
}

void SpineAnimationPlayOnTapOnObject::SpineAnimationPlay_Complete(bool withEvents) {
  OnAnimationFinish.Raise();
  SwitchOff();
  ReleaseTrackIfAsked();
  // Only a tap has raised the matching hide call, so a playback from PlayAfterComplete has nothing
  // to show again.
  if (withEvents) GameDelegates::Raise_OnInteractabeTaskShow();
  PlayAfterAnimation(false);
  CompleteOnce();
}
