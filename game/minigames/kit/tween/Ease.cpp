/*
 * Turns linear progress into eased progress, either by a built-in type or by a custom curve.
 * EaseIn gives the in form of each family, and Interpolate mirrors it to get the out form and the
 * combined form. Custom curves are kept in a shared table that Initialise replaces, and they are
 * found by the hash of their name.
 */
#include "game/minigames/kit/tween/Ease.h"

#include <cmath>

#include "engine/objects/PerApp.h"
#include "engine/time/Ease.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"

namespace tilematch {

namespace {

PerApp<std::vector<CustomEasingFunction>> customEasings;

// In Ease::Type, Linear comes first. Then each family has three types, in this order: in, out, both.
enum class Family { Quad, Cubic, Quart, Quint, Sine, Circ, Expo, Elastic, Back, Bounce };
// EaseIn uses the family's number as an index here, so the order must match the first seven
// entries of Family.
constexpr ::Ease kEngineEases[] = {::Ease::InQuad, ::Ease::InCubic, ::Ease::InQuart, ::Ease::InQuint,
                                   ::Ease::InSine, ::Ease::InCirc,  ::Ease::InExpo};

// The four parabolas join without a jump. At 4/11, for example, the first and the second both give
// 1.
float BounceOut(float p) {
  if (p < 4 / 11.0f) return 121 * p * p / 16;
  if (p < 8 / 11.0f) return 363 / 40.0f * p * p - 99 / 10.0f * p + 17 / 5.0f;
  if (p < 9 / 10.0f) return 4356 / 361.0f * p * p - 35442 / 1805.0f * p + 16061 / 1805.0f;
  return 54 / 5.0f * p * p - 513 / 25.0f * p + 268 / 25.0f;
}

// Elastic, Back and Bounce have their own formulas, because they swing further than the engine's easings.
float EaseIn(Family family, float p) {
  switch (family) {
    case Family::Elastic: return std::sin(13 * Ease::HALF_PI * p) * std::exp2(10 * (p - 1));
    case Family::Back: return p * p * p - p * std::sin(p * Ease::PI);
    // Bounce is written in its out form, so it is mirrored here to get the in form.
    case Family::Bounce: return 1 - BounceOut(1 - p);
    default: return Eased(kEngineEases[int(family)], p);
  }
}

}  // namespace

void CustomEasingFunction::Describe(Description<CustomEasingFunction>& type) {
  type.Field("name", &CustomEasingFunction::name).Field("easingCurve", &CustomEasingFunction::easingCurve);
}

void Ease::Initialise(std::vector<CustomEasingFunction> easingSettings) { *customEasings = std::move(easingSettings); }

float Ease::Interpolate(float p, Type type) {
  if (type == Type::Linear) return p;
  // CubicOut has the number 5, for example: (5 - 1) / 3 is 1, which is Cubic, and (5 - 1) % 3 is
  // 1, which is the out form. A new type must keep this grouping by three.
  const Family family = Family((int(type) - 1) / 3);
  switch ((int(type) - 1) % 3) {
    case 0: return EaseIn(family, p);
    case 1: return 1 - EaseIn(family, 1 - p);
    // Each half runs the in form at double speed and half height. For Quad, 0.25 gives 0.125 and
    // 0.75 gives 0.875.
    default: return p < 0.5f ? EaseIn(family, 2 * p) / 2 : 1 - EaseIn(family, 2 - 2 * p) / 2;
  }
}

Ease::IEasingFunction Ease::GetFunction(Type type) {
  return [type](float p) { return Interpolate(p, type); };
}

Ease::IEasingFunction Ease::GetCustomEasingFunction(std::string_view name) {
  return GetCustomEasingFunction(StableHash(name));
}

Ease::IEasingFunction Ease::GetCustomEasingFunction(int hash) {
  for (const CustomEasingFunction& custom : *customEasings) {
    // The first match wins if two names share a hash. The function holds its own copy of the
    // curve, so it stays valid when the table is replaced.
    if (StableHash(custom.name) == hash) return [curve = custom.easingCurve](float p) { return curve.At(p); };
  }
  return GetFunction(Type::Linear);
}

}  // namespace tilematch
