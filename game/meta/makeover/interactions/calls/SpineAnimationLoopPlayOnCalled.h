#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class SkeletonView;

// Plays an animation of the guest on the track `trackIndex`, once or in a loop, until ClearAnimation is called.
class SpineAnimationLoopPlayOnCalled final : public Component {
 public:
  static void Describe(Description<SpineAnimationLoopPlayOnCalled>& type);

  void PlayAfterComplete();
  // Raises the animation's events without playing it.
  void CheckForEvents();
  // Stops the animation. A loop plays to its end first.
  void ClearAnimation();

 private:
  std::string TriggerAnimationName;
  bool isNotLoop = false;
  int trackIndex = 1;
  Ref<SkeletonView> skeletonAnimation;
  Calls<> StartAction;
  Calls<> CompleteAction;
};
