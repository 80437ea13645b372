#pragma once

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/time/Clock.h"

// What the looping animators share.
namespace PulseCurve {

// Softly up to 1 and back, once a second, without end.
inline Curve From(float lowest) {
  constexpr Curve::Tangents kFlat;
  Curve curve{{0, lowest, Ease::Linear, kFlat}, {0.5f, 1, Ease::Linear, kFlat}, {1, lowest, Ease::Linear, kFlat}};
  curve.SetEnds(Curve::End::Mirror, Curve::End::Mirror);
  return curve;
}

inline float ShareNow(const Curve& curve) { return Clamp01(curve.At(float(Clock::Now()))); }

}  // namespace PulseCurve
