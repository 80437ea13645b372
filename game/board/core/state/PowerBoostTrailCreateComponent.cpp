/*
 * Sends a pooled comet to its target with one tween for each axis. The horizontal motion is even
 * and the vertical one is eased, which bends the path.
 */
#include "game/board/core/state/PowerBoostTrailCreateComponent.h"

#include "engine/draw/Trail.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(PowerBoostTrailCreateComponent);

void PowerBoostTrailCreateComponent::Describe(Description<PowerBoostTrailCreateComponent>& type) {
  using Self = PowerBoostTrailCreateComponent;
  type.Field("trailRenderer", &Self::trailRenderer)
      .Field("head", &Self::head)
      .Field("speed", &Self::speed)
      .Field("durationBetween", &Self::durationBetween)
      .Field("waitDuration", &Self::waitDuration)
      .Field("yEase1", &Self::yEase1)
      .Field("yEase2", &Self::yEase2);
}

void PowerBoostTrailCreateComponent::FlyTo(Vec2 target, Callback<> arrived) {
  // The comet is reused, so its trail must not start with points from an earlier flight.
  trailRenderer->Clear();
  const Vec3 start = Object().Position();
  // The straight distance sets the time: 10 units at speed 20 take 0.5 seconds. `speed` must not
  // be 0.
  const float seconds = (target - Vec2(start.x, start.y)).Length() / speed;
  Tween::MoveX(this, target.x, seconds).SetEase(Ease::Linear);
  // Both tweens last equally long, so the end of this one stands for the end of the flight.
  Tween::MoveY(this, target.y, seconds).SetEase(Random::Chance(0.5f) ? yEase1 : yEase2).OnComplete([this, arrived] {
    head->SetActive(false);
    GarbageBoy::DespawnThisAfterDelay(&Object(), waitDuration);
    arrived();
  });
}
