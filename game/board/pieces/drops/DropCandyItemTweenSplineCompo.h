#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

// The path and the speed of a piece that flies to its goal.
class DropCandyItemTweenSplineCompo final : public Component {
 public:
  static void Describe(Description<DropCandyItemTweenSplineCompo>& type);

  float startHandleAngle = 45;
  // The length of the curve's handle at the start. It grows from `minMultiplier` to `maxMultiplier` as the horizontal
  // distance grows from `minDiffX` to `maxDiffX`.
  float minMultiplier = 1;
  float maxMultiplier = 7;
  float endHandleAngle = 0;
  float endHandleMultiplier = 1;
  Curve speedCurve;
  Curve scaleCurve;
  Curve rotationCurve;
  float duration = 0.75f;
  bool enableClipping = true;
  float minDiffX = 0;
  float maxDiffX = 10;
};
