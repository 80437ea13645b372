/*
 * Drives one track of a skeleton by calls. PlayAfterComplete raises StartAction, starts the
 * animation and raises CompleteAction on its completion. During a skip it only forwards the
 * animation's events, so neither action is raised. ClearAnimation ends what the track holds at
 * that time, even if that is another animation.
 */
#include "game/meta/makeover/interactions/calls/SpineAnimationLoopPlayOnCalled.h"

#include "engine/draw/SkeletonView.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/kinds/AnimationEvents.h"

REGISTER(SpineAnimationLoopPlayOnCalled);

void SpineAnimationLoopPlayOnCalled::Describe(Description<SpineAnimationLoopPlayOnCalled>& type) {
  type.Field("TriggerAnimationName", &SpineAnimationLoopPlayOnCalled::TriggerAnimationName)
      .Field("isNotLoop", &SpineAnimationLoopPlayOnCalled::isNotLoop)
      .Field("trackIndex", &SpineAnimationLoopPlayOnCalled::trackIndex)
      .Field("skeletonAnimation", &SpineAnimationLoopPlayOnCalled::skeletonAnimation)
      .Field("StartAction", &SpineAnimationLoopPlayOnCalled::StartAction)
      .Field("CompleteAction", &SpineAnimationLoopPlayOnCalled::CompleteAction)
      .Call("PlayAfterComplete", &SpineAnimationLoopPlayOnCalled::PlayAfterComplete)
      .Call("CheckForEvents", &SpineAnimationLoopPlayOnCalled::CheckForEvents)
      .Call("ClearAnimation", &SpineAnimationLoopPlayOnCalled::ClearAnimation);
}

void SpineAnimationLoopPlayOnCalled::PlayAfterComplete() {
  if (CharacterSpinePlayableController::isSkipRunning) return CheckForEvents();
  const Track* const current = skeletonAnimation->Current(trackIndex);
  // A repeated call while the animation is current neither restarts it nor raises StartAction
  // again.
  if (current && current->Name() == TriggerAnimationName) return;
  StartAction.Raise();
  skeletonAnimation->Play(trackIndex, TriggerAnimationName, !isNotLoop)->OnComplete(this, [this] {
    CompleteAction.Raise();
  });
}

void SpineAnimationLoopPlayOnCalled::CheckForEvents() {
  AnimationEvents::ForwardAll(*skeletonAnimation, TriggerAnimationName);
}

void SpineAnimationLoopPlayOnCalled::ClearAnimation() {
  Track* const current = skeletonAnimation->Current(trackIndex);
  if (!current) return;
  // std::exchange turns looping off and returns the old value. A track that didn't loop is cleared
  // at once, and a loop when its round completes. A second call during that round finds `loop`
  // already false, so it clears the track without waiting.
  if (!std::exchange(current->loop, false)) return skeletonAnimation->Clear(trackIndex);
  current->OnComplete(this, [this] { skeletonAnimation->Clear(trackIndex); });
}
