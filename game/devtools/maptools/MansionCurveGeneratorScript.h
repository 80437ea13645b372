#pragma once

#include <optional>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

// Makes the curve of a fall through a resisting medium, for authors who want things to sink or float down.
class MansionCurveGeneratorScript final : public Component {
 public:
  static void Describe(Description<MansionCurveGeneratorScript>& type);

  // `output` gets a key for each quarter unit of the fall, as far as the fall goes.
  void Generate();
  // When the fall reaches this depth; none for one that it never does.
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
  // The search's tolerance.
  float E = 0.001f;

 private:
  void Simulate();
};
