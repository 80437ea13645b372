#pragma once

#include "engine/objects/Component.h"

class SkeletonView;

// Plays an animation once on track 0, and then the one that it has interrupted.
class SpineAnimationPlayOnCalled final : public Component {
 public:
  static void Describe(Description<SpineAnimationPlayOnCalled>& type);

  void PlayAfterComplete();
  void PlayOldAnimation();

 private:
  std::string TriggerAnimationName;
  Ref<SkeletonView> skeletonAnimation;
  std::string lastAnim;
  bool lastAnimloop = false;
  // Off: the old one comes back only through PlayOldAnimation.
  bool oldAnimOn = true;
};
