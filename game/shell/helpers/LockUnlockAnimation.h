#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Animator;
class Image;
class Particles;
class Tween;

// The padlock on the card of an episode.
class LockUnlockAnimation final : public Component {
 public:
  static void Describe(Description<LockUnlockAnimation>& type);

  void PurformLockAnimation(Callback<> PerformedCallback = {});
  // Opens the padlock. After two seconds, hides RootObject and calls the callback.
  void PerformUnlockAnimation(Callback<> PerformedCallback = {});

 private:
  Tween CrossFade(bool toLocked, float seconds);

  Ref<Image> LockImage;
  Ref<Image> UnlockImage;
  Ref<Image> UnlockGlowImage;
  Ref<GameObject> RootObject;
  // Plays its state "Unlock" when the padlock opens.
  Ref<Animator> fallUnlockClip;
  Ref<Particles> UnlockParticle;
};
