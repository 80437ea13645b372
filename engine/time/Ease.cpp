/*
 * Computes each family of eases from a single curve. In gives that curve, and Eased mirrors it for
 * Out and joins two half-size copies of it for InOut. Flash and Linear belong to no group of
 * three, so Eased answers them before it splits the enum's value into family and side.
 */
#include "engine/time/Ease.h"

#include "engine/math/Vec.h"

namespace {

// Must keep the order of the groups in Ease, because Eased casts a group's number to a Family.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce };
enum class Side { In, Out, InOut };
constexpr int kSides = 3;

constexpr float kBackOvershoot = 1.70158f;
constexpr float kElasticPeriod = 0.3f;
// In an InOut ease, each half has only half the time. These two factors make Back and Elastic swing there as they do in
// their In and Out eases.
constexpr float kHalvedOvershoot = 1.525f;
constexpr float kHalvedPeriod = 1.5f;

// Four parabolas that meet at height 1. At t = 1 / 2.75 the first gives 1, and the second gives
// 0.25 + 0.75.
float BounceOut(float t) {
  constexpr float kSteepness = 7.5625f;
  constexpr float kLength = 2.75f;
  struct Hop {
    float end, middle, low;
  };
  constexpr Hop kHops[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {kLength, 2.625f, 0.984375f}};
  for (const Hop& hop : kHops) {
    const float offset = t - hop.middle / kLength;
    if (t < hop.end / kLength) return kSteepness * offset * offset + hop.low;
  }
  return 1;
}

// `amplitude` must be at least 1, or asin has no result. The phase brings the curve to 1 at t = 1,
// where the sine is 1 / amplitude.
float ElasticIn(float t, float amplitude, float period) {
  const float phase = std::asin(1 / amplitude);
  return -amplitude * std::exp2(10 * (t - 1)) * std::sin((t - 1) * 2 * kPi / period - phase);
}

float In(Family family, float t, float strength, float period, bool halved) {
  switch (family) {
    case Family::Sine: return 1 - std::cos(t * kPi / 2);
    case Family::Quad: return t * t;
    case Family::Cubic: return t * t * t;
    case Family::Quart: return t * t * t * t;
    case Family::Quint: return t * t * t * t * t;
    case Family::Expo: return std::exp2(10 * (t - 1));
    case Family::Circ: return 1 - std::sqrt(1 - t * t);
    case Family::Back: {
      const float overshoot = (strength > 0 ? strength : kBackOvershoot) * (halved ? kHalvedOvershoot : 1);
      return t * t * ((overshoot + 1) * t - overshoot);
    }
    case Family::Elastic:
      return ElasticIn(t, std::max(strength, 1.0f),
                       period > 0 ? period : kElasticPeriod * (halved ? kHalvedPeriod : 1));
    case Family::Bounce: return 1 - BounceOut(1 - t);
  }
  return t;
}

}  // namespace

float Eased(Ease ease, float share) { return Eased(ease, share, 0, 0); }

float Eased(Ease ease, float share, float strength, float period) {
  const float t = Clamp01(share);
  // This comes before the test for t == 1, because an even strength has to end at 0: with 2, t =
  // 0.5 gives 1 and t = 1 gives 0.
  if (ease == Ease::Flash) return 1 - std::abs(std::fmod(t * std::max(strength, 1.0f), 2.0f) - 1);
  // Not every curve meets its ends by itself: Expo would start at 2^-10, about 0.001.
  if (ease == Ease::Linear || t == 0 || t == 1) return t;

  // OutBack comes 22 places after InSine: 22 / 3 = 7 is Back, and 22 % 3 = 1 is Out.
  const int index = int(ease) - int(Ease::InSine);
  const auto family = Family(index / kSides);
  switch (Side(index % kSides)) {
    case Side::In: return In(family, t, strength, period, false);
    case Side::Out: return 1 - In(family, 1 - t, strength, period, false);
    case Side::InOut: break;
  }
  // InOutQuad gives 0.5 * 0.5 / 2 = 0.125 at t = 0.25, and 1 - 0.125 = 0.875 at t = 0.75.
  if (t < 0.5f) return In(family, 2 * t, strength, period, true) / 2;
  return 1 - In(family, 2 - 2 * t, strength, period, true) / 2;
}
