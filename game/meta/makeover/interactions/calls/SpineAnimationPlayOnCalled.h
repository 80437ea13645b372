#pragma once

#include "engine/objects/Component.h"

class SkeletonView;

// Interrupts the animation on track 0 to play another one once. Then the interrupted animation goes on.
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
  // If false, the interrupted animation comes back only when PlayOldAnimation is called.
  bool oldAnimOn = true;
};
