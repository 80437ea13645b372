#pragma once

#include "engine/draw/Curve.h"
#include "engine/draw/Spline.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Moves its object along a way through the world.
class PropellerBezierWalkerComponent final : public Component {
 public:
  static void Describe(Description<PropellerBezierWalkerComponent>& type);

  // `onStep` gets the progress in every frame, at last exactly 1. An object that is switched off on the way arrives at
  // once; one that is off already neither starts nor calls back.
  void StartMovement(Callback<float> onStep, Callback<> onComplete, float speedMultiplier);

  Spline spline;
  // Units a second, over the progress.
  Curve speedCurve;
  // This share of the way's end is skipped.
  float relaxationAtEndPoints = 0.01f;
  float progress = 0;

 private:
  Routine Walk(Callback<float> onStep, Callback<> onComplete, float speedMultiplier);
};
