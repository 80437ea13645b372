#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Trail;

// The comet that carries a spare move from the counter to its square.
class PowerBoostTrailCreateComponent final : public Component {
 public:
  static void Describe(Description<PowerBoostTrailCreateComponent>& type);

  // The trail goes back to the pool `waitDuration` after the arrival.
  void FlyTo(Vec2 target, Callback<> arrived);

  Ref<Trail> trailRenderer;
  // What shines at its tip while it flies.
  Ref<GameObject> head;
  float speed = 20;
  float durationBetween = 0.25f;
  float waitDuration = 1;
  // One of the two bends its way.
  Ease yEase1 = Ease::InSine;
  Ease yEase2 = Ease::OutSine;
};
