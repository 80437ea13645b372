#pragma once

#include <string>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Drawable;

// While isLoop is set, runs its object's scale and one property of a look through their ranges, again and again.
class ScaleDistortAnimation final : public Component {
 public:
  static void Describe(Description<ScaleDistortAnimation>& type);

  void PlayScaleDistortAnimation();

  void OnStart() override { PlayScaleDistortAnimation(); }

  bool isLoop = false;

 private:
  Routine Cycle();

  Curve scaleAnimationCurve;
  Curve distortionAnimationCurve;
  Vec2 distortionRange;
  float distortionTime = 1;
  Vec2 scaleRange;
  std::string distortionVariable;
  Ref<Drawable> distortionMaterial;
};
