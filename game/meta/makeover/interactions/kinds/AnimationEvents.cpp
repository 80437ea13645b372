/*
 * Raises the events of an animation one after another, without playback. Forward does the
 * filtering, so its callers needn't check the event first.
 */
#include "game/meta/makeover/interactions/kinds/AnimationEvents.h"

#include "engine/draw/SkeletonView.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"

bool AnimationEvents::IsForwarded(const SkeletonEvent& event) { return event.name != "TimerStart"; }

void AnimationEvents::Forward(const SkeletonEvent& event) {
  if (IsForwarded(event)) GameDelegates::Raise_OnInteractabeTaskSpecialEventTrigger(nullptr, event);
}

void AnimationEvents::ForwardAll(const SkeletonView& skeleton, std::string_view animation) {
  for (const SkeletonEvent& event : skeleton.EventsOf(animation)) {
    // The time is a fraction of the length: 0.5 in an animation of 4 seconds is logged as 2.
    DebugClass::DebugNormalMessage(" Event \"", event.name, "\" hapens at ", event.time * skeleton.Length(animation),
                                   " seconds");
    Forward(event);
  }
}
