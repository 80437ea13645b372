#pragma once

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/time/Clock.h"

// The curve that PositionAnimator and SpriteAlphaAnimator use by default.
namespace PulseCurve {

// Returns a curve that rises smoothly from `lowest` to 1 and falls back, once a second and without end.
inline Curve From(float lowest) {
  constexpr Curve::Tangents kFlat;
  Curve curve{{0, lowest, Ease::Linear, kFlat}, {0.5f, 1, Ease::Linear, kFlat}, {1, lowest, Ease::Linear, kFlat}};
  curve.SetEnds(Curve::End::Mirror, Curve::End::Mirror);
  return curve;
}

inline float ShareNow(const Curve& curve) { return Clamp01(curve.At(float(Clock::Now()))); }

}  // namespace PulseCurve
