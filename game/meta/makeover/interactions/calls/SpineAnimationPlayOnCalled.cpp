/*
 * Swaps the animation on track 0 and keeps the name and loop flag of the replaced one.
 * PlayOldAnimation reads this pair, either on completion or when it is called.
 */
#include "game/meta/makeover/interactions/calls/SpineAnimationPlayOnCalled.h"

#include "engine/draw/SkeletonView.h"

REGISTER(SpineAnimationPlayOnCalled);

void SpineAnimationPlayOnCalled::Describe(Description<SpineAnimationPlayOnCalled>& type) {
  type.Field("TriggerAnimationName", &SpineAnimationPlayOnCalled::TriggerAnimationName)
      .Field("skeletonAnimation", &SpineAnimationPlayOnCalled::skeletonAnimation)
      .Field("oldAnimOn", &SpineAnimationPlayOnCalled::oldAnimOn)
      .Call("PlayAfterComplete", &SpineAnimationPlayOnCalled::PlayAfterComplete)
      .Call("PlayOldAnimation", &SpineAnimationPlayOnCalled::PlayOldAnimation);
}

void SpineAnimationPlayOnCalled::PlayAfterComplete() {
  const Track* const current = skeletonAnimation->Current(0);
  // Without this return, a repeated call would store the trigger animation as the old one, and the
  // interrupted animation would be lost.
  if (current && current->Name() == TriggerAnimationName) return;
  // An empty name means that the track was idle. PlayOldAnimation then has nothing to play.
  lastAnim = current ? current->Name() : "";
  if (current) lastAnimloop = current->loop;
  skeletonAnimation->Play(0, TriggerAnimationName)->OnComplete(this, [this] {
    if (oldAnimOn) PlayOldAnimation();
  });
}

void SpineAnimationPlayOnCalled::PlayOldAnimation() {
  const Track* const current = skeletonAnimation->Current(0);
  if (lastAnim.empty() || (current && current->Name() == lastAnim)) return;
  skeletonAnimation->Play(0, lastAnim, lastAnimloop);
}
