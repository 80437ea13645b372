#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"

namespace tilematch {

struct CustomEasingFunction {
  static void Describe(Description<CustomEasingFunction>& type);

  std::string name;
  Curve easingCurve;
};

// The kit's easing functions. The built-in ones are found by type. Those that `tilematch/kit` adds are found by name.
class Ease {
 public:
  // clang-format off
  NAMED_ENUM_IN_CLASS(Type, Linear, QuadIn, QuadOut, QuadOutIn, CubicIn, CubicOut, CubicInOut, QuartIn, QuartOut, QuartInOut, QuintIn, QuintOut,
    QuintInOut, SineIn, SineOut, SineInOut, CircIn, CircOut, CircInOut, ExpoIn, ExpoOut, ExpoInOut, ElasticIn,
    ElasticOut, ElastinInOut, BackIn, BackOut, BackInOut, BounceIn, BounceOut, BounceInOut);
  // clang-format on
  using IEasingFunction = std::function<float(float)>;

  static constexpr float PI = kPi;
  static constexpr float HALF_PI = kPi / 2;

  static void Initialise(std::vector<CustomEasingFunction> easingSettings);
  static float Interpolate(float p, Type type);
  static IEasingFunction GetFunction(Type type);
  // These two return the linear function if there is no easing with this name or hash.
  static IEasingFunction GetCustomEasingFunction(std::string_view name);
  static IEasingFunction GetCustomEasingFunction(int hash);
};

}  // namespace tilematch
