#pragma once

#include <string_view>

class SkeletonView;
struct SkeletonEvent;

// Hands the events of an animation to the hub when no playback raises them.
namespace AnimationEvents {

// All but the one that starts the timer.
bool IsForwarded(const SkeletonEvent& event);
void Forward(const SkeletonEvent& event);
void ForwardAll(const SkeletonView& skeleton, std::string_view animation);

}  // namespace AnimationEvents
