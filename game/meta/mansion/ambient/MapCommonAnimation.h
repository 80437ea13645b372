#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Drops `AnimatableObjects` into their places with a bounce. If that list is empty, drops its own object.
class MapCommonAnimation final : public Component {
 public:
  // All four values play the same effect.
  NAMED_ENUM_IN_CLASS(ClickEffectType, ClickEffect2, ClickEffect1, ClickEffect3, ClickEffect4);

  static void Describe(Description<MapCommonAnimation>& type);

  // Calls `done` when all objects have landed. Drops the callback of an earlier call that still waits.
  void PlayAnimation(Callback<> done);
  void PlayEffect();
  void DirectPlayClickEffect() { PlayEffect(); }

  std::vector<Ref<GameObject>> AnimatableObjects;

 private:
  void Drop(GameObject& object);
  void OnLanded();

  // These two are in seconds: from the start of the fall to the first bounce, and from there to the last one.
  float bounceThreshold1 = 0.3f;
  float bounceThreshold2 = 0.3f;
  Ref<GameObject> CompleteParticle;
  Ref<GameObject> MiddleParticle;
  ClickEffectType ChoosenClickEffectType = ClickEffectType::ClickEffect2;
  size_t CompleteCount = 0;
  Callback<> completeAction;
};
