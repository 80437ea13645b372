/*
 * Sends a bee along a curve to one of four exits each time its object is enabled, and returns the
 * object to the pool at the end. OnEnabled takes the curve from NextPath, and KeepUpright corrects
 * the picture during the flight. All bees share pathIndex, so successive bees take different
 * exits.
 */
#include "game/board/pieces/obstacles/pinkjelly/BeeObstacleAnimationComponent.h"

#include <cmath>

#include "engine/draw/Spline.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(BeeObstacleAnimationComponent);

namespace {

using Bee = BeeObstacleAnimationComponent;

constexpr float kStartAngle = 45;
constexpr float kWaypointGap = 2;

struct Way {
  Bee::Path Bee::* path;
  Vec3 exit;
};

constexpr Way kWays[] = {{&Bee::topLeftPath, {-20, 20, 0}},
                         {&Bee::topRightPath, {20, 20, 0}},
                         {&Bee::bottomLeftPath, {-20, -20, 0}},
                         {&Bee::bottomRightPath, {20, -20, 0}}};

}  // namespace

void BeeObstacleAnimationComponent::Describe(Description<BeeObstacleAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("beeObject", &Bee::beeObject)
      .Field("speed", &Bee::speed)
      .Field("curveEaseType", &Bee::curveEaseType)
      .Field("topLeftPath", &Bee::topLeftPath)
      .Field("topRightPath", &Bee::topRightPath)
      .Field("bottomLeftPath", &Bee::bottomLeftPath)
      .Field("bottomRightPath", &Bee::bottomRightPath);
}

void BeeObstacleAnimationComponent::OnEnabled() {
  BaseAnimationComponent::OnEnabled();
  // Being enabled again in mid-flight must not start a second flight. The flag is true before the
  // first flight, after a finished one and after OnUseEnded.
  if (!std::exchange(isFinished, false)) return;
  beeObject->SetLocalAngle(kStartAngle);
  const Spline way(NextPath());
  ++pathIndex;
  // The time follows from the length: 30 units at speed 10 take 3 seconds.
  Tween::AlongLocal(beeObject, way, way.Length() / speed, 0.0f)
      .SetEase(curveEaseType)
      .OnUpdate([this] { KeepUpright(); })
      .OnComplete(this, [this] {
        isFinished = true;
        GarbageBoy::DespawnThis(&Object());
      });
}

void BeeObstacleAnimationComponent::KeepUpright() {
  // An angle of 225 becomes -135, so the bee flies left and is mirrored, or it would be upside
  // down. An angle of 315 becomes -45 and needs no mirroring.
  const bool fliesLeft = std::abs(std::remainder(beeObject->LocalAngle(), 360.0f)) > 90;
  beeObject->SetLocalScale({1, fliesLeft ? -1.0f : 1.0f, 1});
}

Bee::Path BeeObstacleAnimationComponent::NextPath() const {
  const Way& way = kWays[pathIndex % std::ssize(kWays)];
  Path points = this->*way.path;
  const Vec3 last = points.empty() ? Vec3() : points.back();
  const float steps = (way.exit - last).Length() / kWaypointGap;
  // Fills the rest of the way with points 2 units apart. For a distance of 6, `steps` is 3, so two
  // points are added before the exit. At distance 0 the loop does not run, so nothing is divided
  // by zero.
  for (int step = 1; float(step) < steps; ++step) points.push_back(last + (way.exit - last) * (float(step) / steps));
  points.push_back(way.exit);
  return points;
}
