#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class SkeletonView;

// Plays an animation on a track of its own, round and round or once, until it is told to end it.
class SpineAnimationLoopPlayOnCalled final : public Component {
 public:
  static void Describe(Description<SpineAnimationLoopPlayOnCalled>& type);

  void PlayAfterComplete();
  // Hands the animation's events on without playing it.
  void CheckForEvents();
  // A loop plays to the end of its round first.
  void ClearAnimation();

 private:
  std::string TriggerAnimationName;
  bool isNotLoop = false;
  int trackIndex = 1;
  Ref<SkeletonView> skeletonAnimation;
  Calls<> StartAction;
  Calls<> CompleteAction;
};
