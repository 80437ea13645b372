#pragma once

#include <string_view>

class SkeletonView;
struct SkeletonEvent;

// Raises the events of a guest's animation through `GameDelegates`. This is needed if the animation is skipped or moved
// by the finger, because only a normal playback raises its events itself.
namespace AnimationEvents {

// Returns false for the event that starts the ticking clock. It isn't raised.
bool IsForwarded(const SkeletonEvent& event);
void Forward(const SkeletonEvent& event);
void ForwardAll(const SkeletonView& skeleton, std::string_view animation);

}  // namespace AnimationEvents
