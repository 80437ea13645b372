#pragma once

#include <optional>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

// Calculates the curve of an object that falls through air or water. Authors use it to let things float or sink down.
class MansionCurveGeneratorScript final : public Component {
 public:
  static void Describe(Description<MansionCurveGeneratorScript>& type);

  // Calculates `output`. For every quarter unit of depth, it gets a key with the time at which the object reaches that
  // depth.
  void Generate();
  // Returns the time at which the object reaches the depth `y`, or nullopt if it never does.
  std::optional<float> StartSearch(float y) const;
  float GetValue(float x) const { return altitudeCurve.At(x); }

  int keyAmount = 10;
  Curve output;
  Curve accelarationCurve;
  Curve speedCurve;
  Curve altitudeCurve;
  float mass = 0.1f;
  float gravity = 9.81f;
  float rho = 50;
  float coefficient = 0.5f;
  float radius = 10;
  float scale_factor = 100;
  float timestep = 0.1f;
  float totalTime = 2;
  // By how much StartSearch may miss the depth `y`.
  float E = 0.001f;

 private:
  void Simulate();
};
