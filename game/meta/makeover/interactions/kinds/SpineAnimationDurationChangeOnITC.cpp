/*
 * Moves an animation forward by hand. A press notes the finger's position, and each held frame
 * that goes the right way adds a fixed step to `fadeAmount`, applies the animation from `LastTime`
 * to there, and raises events that are due. `events` shrinks from the front, so an event isn't
 * forwarded here twice until Init refills the list. Once `fadeAmount` reaches `finalAmount`,
 * CheckForComplete ends the handwork and either completes the part at once or first lets the
 * playback run to its end.
 */
#include "game/meta/makeover/interactions/kinds/SpineAnimationDurationChangeOnITC.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "game/meta/makeover/interactions/kinds/AnimationEvents.h"

REGISTER(SpineAnimationDurationChangeOnITC);

void SpineAnimationDurationChangeOnITC::Describe(Description<SpineAnimationDurationChangeOnITC>& type) {
  type.Base<SpineAnimationTaskController>()
      .Field("animationName", &SpineAnimationDurationChangeOnITC::animationName)
      .Field("playDelay", &SpineAnimationDurationChangeOnITC::playDelay)
      .Field("finalAmount", &SpineAnimationDurationChangeOnITC::finalAmount)
      .Field("applyClip", &SpineAnimationDurationChangeOnITC::applyClip)
      .Field("maxDragValue", &SpineAnimationDurationChangeOnITC::maxDragValue)
      .Field("onFadeValueChange", &SpineAnimationDurationChangeOnITC::onFadeValueChange)
      .Field("DragDirection", &SpineAnimationDurationChangeOnITC::DragDirection);
}

void SpineAnimationDurationChangeOnITC::Init() {
  fadeAmount = LastTime = 0;
  FillEventsData();
}

void SpineAnimationDurationChangeOnITC::FillEventsData() { events = skeletonAnimation->EventsOf(animationName); }

void SpineAnimationDurationChangeOnITC::OnHeld(const Touch& touch) {
  if (!IsEnabled()) return;
  const Vec2 point = touch.World();
  // The exchange stores the new point even if the direction is wrong, so each frame is compared
  // with the one before, not with the press. The distance doesn't matter: a move of 1 or of 50
  // units adds the same step.
  if (!CheckIsDragInGivenDirection(point, std::exchange(_LastMousePos, point))) return;
  fadeAmount += maxDragValue;
  onFadeValueChange.Raise();
  SetGivenStateOfAnimation();
  CheckForComplete();
}

// The comparisons are strict, so a resting finger doesn't count. With {1, 5}, going from x = 2 to
// x = 3 counts, whatever y does.
bool SpineAnimationDurationChangeOnITC::CheckIsDragInGivenDirection(Vec2 point, Vec2 last) const {
  if (DragDirection.x != 0) return DragDirection.x > 0 ? point.x > last.x : point.x < last.x;
  return DragDirection.y > 0 ? point.y > last.y : point.y < last.y;
}

void SpineAnimationDurationChangeOnITC::SetGivenStateOfAnimation() {
  sound.PlayAudio(applyClip);
  skeletonAnimation->Apply(animationName, LastTime, fadeAmount, StartPose::Setup);
  ForwardEventsUpTo(fadeAmount, skeletonAnimation->Length(animationName));
  LastTime = fadeAmount;
}

void SpineAnimationDurationChangeOnITC::ForwardEventsUpTo(float moment, float stretch) {
  // The loop stops at the first event that is too late, so it relies on the sorted order. With a
  // `moment` of 1 and a `stretch` of 2, an event at 0.5 is raised (1 <= 1), but one at 0.6 waits
  // (1.2).
  while (!events.empty() && events.front().time * stretch <= moment) {
    const SkeletonEvent& event = events.front();
    events = events.subspan(1);
    AnimationEvents::Forward(event);
  }
}

void SpineAnimationDurationChangeOnITC::CheckForComplete() {
  if (fadeAmount < finalAmount) return;
  // The finger's goal lies beyond the end of the animation, so there is no playback left to wait
  // for.
  if (finalAmount > skeletonAnimation->Length(animationName)) {
    ForwardEventsUpTo(fadeAmount, 1);
    CompleteOnce();
    return SwitchOff();
  }
  // Raise only the events before this moment. The playback that starts now raises the others, also those at this very
  // moment.
  ForwardEventsUpTo(std::nextafter(fadeAmount, -1.0f), 1);
  SwitchOff();
  Track* const rest = skeletonAnimation->Play(0, animationName);
  rest->time = fadeAmount;
  rest->OnEnd(this, [this] {
    if (skeletonAnimation) CompleteOnce();
  });
}

void SpineAnimationDurationChangeOnITC::PlayAfterComplete() {
  // Go back to time 0 with all events, so that the one step below covers the whole animation.
  Init();
  if (IsSkipRunning()) playDelay = 0;
  Tween::After(this, playDelay, [this] {
    fadeAmount = skeletonAnimation->Length(animationName);
    SetGivenStateOfAnimation();
    CheckForComplete();
  }).SetScaled();
}
