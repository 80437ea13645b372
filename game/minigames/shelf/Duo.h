#pragma once

#include <algorithm>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Description.h"
#include "engine/time/Random.h"

namespace tilematch {

// Two values. `Random` returns a value between them.
template <class T>
struct Duo {
  static void Describe(Description<Duo>& type) {
    type.Field("firstValue", &Duo::firstValue).Field("secondValue", &Duo::secondValue);
  }

  T Random() const {
    if constexpr (std::is_same_v<T, Vec3>) {
      Vec3 drawn;
      for (int axis = 0; axis < 3; ++axis) drawn[axis] = ::Random::Range(firstValue[axis], secondValue[axis]);
      return drawn;
    } else if constexpr (std::is_integral_v<T>) {
      return ::Random::Range(firstValue, secondValue + 1);
    } else {
      return ::Random::Range(firstValue, secondValue);
    }
  }
  // Returns a mix of the two values, with the same share for all of its parts, for example for the red, green and blue
  // of a colour.
  T RandomBetween() const { return Lerp(firstValue, secondValue, ::Random::Value()); }

  T firstValue{};
  T secondValue{};
};

using DuoInt = Duo<int>;
using DuoFloat = Duo<float>;
using DuoVector3 = Duo<Vec3>;
using DuoColor = Duo<Color>;

// A row of colours at equal distances, from 0 to 1. White if there are no colours.
struct Gradient {
  static void Describe(Description<Gradient>& type) { type.Field("colors", &Gradient::colors); }

  Color Evaluate(float share) const {
    if (colors.empty()) return Color::White();
    const float place = Clamp01(share) * float(colors.size() - 1);
    const size_t before = size_t(place);
    return Lerp(colors[before], colors[std::min(before + 1, colors.size() - 1)], place - float(before));
  }

  std::vector<Color> colors;
};

}  // namespace tilematch
