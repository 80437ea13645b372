#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Drops objects into their places with a bounce; without a list, its own.
class MapCommonAnimation final : public Component {
 public:
  // All four look alike.
  NAMED_ENUM_IN_CLASS(ClickEffectType, ClickEffect2, ClickEffect1, ClickEffect3, ClickEffect4);

  static void Describe(Description<MapCommonAnimation>& type);

  // The callback takes the place of one that still waits.
  void PlayAnimation(Callback<> done);
  void PlayEffect();
  void DirectPlayClickEffect() { PlayEffect(); }

  std::vector<Ref<GameObject>> AnimatableObjects;

 private:
  void Drop(GameObject& object);
  void OnLanded();

  // Seconds from the start of the fall to the first bounce, and from there to the last.
  float bounceThreshold1 = 0.3f;
  float bounceThreshold2 = 0.3f;
  Ref<GameObject> CompleteParticle;
  Ref<GameObject> MiddleParticle;
  ClickEffectType ChoosenClickEffectType = ClickEffectType::ClickEffect2;
  size_t CompleteCount = 0;
  Callback<> completeAction;
};
