#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Animator;
class Image;
class Particles;
class Tween;

// The padlock of an episode card.
class LockUnlockAnimation final : public Component {
 public:
  static void Describe(Description<LockUnlockAnimation>& type);

  void PurformLockAnimation(Callback<> PerformedCallback = {});
  // After two seconds the root is deactivated.
  void PerformUnlockAnimation(Callback<> PerformedCallback = {});

 private:
  Tween CrossFade(bool toLocked, float seconds);

  Ref<Image> LockImage;
  Ref<Image> UnlockImage;
  Ref<Image> UnlockGlowImage;
  Ref<GameObject> RootObject;
  // The clip's state "Unlock" is played.
  Ref<Animator> fallUnlockClip;
  Ref<Particles> UnlockParticle;
};
