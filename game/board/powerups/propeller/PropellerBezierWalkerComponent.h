#pragma once

#include "engine/draw/Curve.h"
#include "engine/draw/Spline.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Moves its object along a path in the world.
class PropellerBezierWalkerComponent final : public Component {
 public:
  static void Describe(Description<PropellerBezierWalkerComponent>& type);

  // Calls `onStep` in every frame with the progress from 0 to 1, and `onComplete` at the end. If the object is switched
  // off during the flight, it arrives at once. If it is already off, nothing is called.
  void StartMovement(Callback<float> onStep, Callback<> onComplete, float speedMultiplier);

  Spline spline;
  // The speed in units per second, for each progress from 0 to 1.
  Curve speedCurve;
  // How much of the path's end is skipped: 0.01 is one percent.
  float relaxationAtEndPoints = 0.01f;
  float progress = 0;

 private:
  Routine Walk(Callback<float> onStep, Callback<> onComplete, float speedMultiplier);
};
