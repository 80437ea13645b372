#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Trail;

// A comet that flies from the move counter to a square. At the end of a won level, each remaining move sends one.
class PowerBoostTrailCreateComponent final : public Component {
 public:
  static void Describe(Description<PowerBoostTrailCreateComponent>& type);

  // Calls `arrived` at the end of the flight. The comet returns to the pool `waitDuration` seconds later.
  void FlyTo(Vec2 target, Callback<> arrived);

  Ref<Trail> trailRenderer;
  // The bright tip of the comet, which is hidden on arrival.
  Ref<GameObject> head;
  float speed = 20;
  float durationBetween = 0.25f;
  float waitDuration = 1;
  // One of these two is drawn at random. It bends the comet's path to one side or the other.
  Ease yEase1 = Ease::InSine;
  Ease yEase2 = Ease::OutSine;
};
