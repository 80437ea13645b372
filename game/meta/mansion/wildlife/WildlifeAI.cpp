/*
 * Supplies what the animals have in common: a curved flight between two points, random numbers
 * seeded from the object's id, and a switch for the drawn part.
 */
#include "game/meta/mansion/wildlife/WildlifeAI.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/helpers/LightweightBezierSpline.h"

namespace {

constexpr Vec3 kLegHandle{-1, 0, 1};

}  // namespace

void WildlifeAI::Describe(Description<WildlifeAI>& type) {
  type.Field("animator", &WildlifeAI::animator).Field("body", &WildlifeAI::body);
}

void WildlifeAI::OnCreated() { chance = Random(Object().Id()); }

void WildlifeAI::Show() { body->SetActive(true); }

void WildlifeAI::Hide() { body->SetActive(false); }

Tween WildlifeAI::Leg(Vec3 from, Vec3 to, float speed) {
  LightweightBezierSpline way;
  way.AddPoint(from, kLegHandle);
  way.AddPoint(to, kLegHandle * -1);
  // The time comes from the straight distance, not from the curve: 6 units at speed 2 take 3
  // seconds. A speed of 0 or less gives 0 seconds instead of a division by zero.
  const float seconds = speed > 0 ? (to - from).Length() / speed : 0;
  return Tween::Value(this, 0.f, 1.f, seconds, [this, way](float t) { Object().SetLocalPosition(way.GetPoint(t)); });
}
