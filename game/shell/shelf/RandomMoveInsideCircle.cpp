/*
 * Wanders in a routine that picks a random point in the circle, moves there in a straight line,
 * and starts the next move from where it arrived. OnEnabled must settle the centre before it runs
 * the routine, because each target is measured from it. OnDisabled stops the routine, so enabling
 * again doesn't leave two of them moving the object.
 */
#include "game/shell/shelf/RandomMoveInsideCircle.h"

#include <cmath>
#include <numbers>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"

REGISTER(RandomMoveInsideCircle);

namespace {

constexpr float kSamePlace = 1e-5f;

Vec2 PlaceOf(const GameObject& object) { return {object.Position().x, object.Position().y}; }

Vec2 PointInUnitCircle() {
  const float radians = Random::Value() * 2 * std::numbers::pi_v<float>;
  // The square root spreads the points evenly over the area. With it, a quarter of them lie within
  // radius 0.5. Without it, half of them would, and they would crowd around the centre.
  return Vec2(std::cos(radians), std::sin(radians)) * std::sqrt(Random::Value());
}

}  // namespace

void RandomMoveInsideCircle::Describe(Description<RandomMoveInsideCircle>& type) {
  type.Field("circleRadious", &RandomMoveInsideCircle::circleRadious)
      .Field("moveSpeed", &RandomMoveInsideCircle::moveSpeed)
      .Field("myPosition", &RandomMoveInsideCircle::myPosition);
}

void RandomMoveInsideCircle::OnEnabled() {
  if (Distance(myPosition, Vec2()) < kSamePlace) myPosition = PlaceOf(Object());
  Run(Wander());
}

Routine RandomMoveInsideCircle::Wander() {
  while (true) {
    const Vec2 start = PlaceOf(Object());
    const Vec2 target = myPosition + PointInUnitCircle() * circleRadious;
    for (float progress = 0; progress <= 1;) {
      progress += Clock::UnscaledDelta() / moveSpeed;
      // The last step usually takes progress past 1, so it is clamped to keep the object from
      // overshooting the target.
      Object().SetPosition(start + (target - start) * Clamp01(progress));
      co_await NextFrame();
    }
  }
}
