#pragma once

#include <string>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Drawable;

// Changes its object's scale along a curve, again and again while `isLoop` is true. Also changes one value of how
// `distortionMaterial` is drawn (Drawable::SetLook).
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
