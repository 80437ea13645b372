/*
 * Simulates a fall with drag in small time steps and then turns the result round: instead of depth
 * by time, `output` holds the times at which evenly spaced depths are reached. Simulate must run
 * first, because StartSearch reads the depth curve that it fills.
 */
#include "game/devtools/maptools/MansionCurveGeneratorScript.h"

#include <cmath>
#include <numbers>

#include "engine/objects/Log.h"

REGISTER(MansionCurveGeneratorScript);

void MansionCurveGeneratorScript::Describe(Description<MansionCurveGeneratorScript>& type) {
  using Self = MansionCurveGeneratorScript;
  type.Field("keyAmount", &Self::keyAmount)
      .Field("output", &Self::output)
      .Field("mass", &Self::mass)
      .Field("gravity", &Self::gravity)
      .Field("rho", &Self::rho)
      .Field("coefficient", &Self::coefficient)
      .Field("radius", &Self::radius)
      .Field("scale_factor", &Self::scale_factor)
      .Field("timestep", &Self::timestep)
      .Field("totalTime", &Self::totalTime)
      .Field("E", &Self::E)
      .Call("Generate", &Self::Generate);
}

void MansionCurveGeneratorScript::Simulate() {
  accelarationCurve = speedCurve = altitudeCurve = {};
  // A step of 0 would make the number of steps infinite. The curves stay empty.
  if (timestep <= 0) return;
  // Dividing by 10000 turns square centimetres into square metres: a radius of 10 gives about
  // 0.0314.
  const float area = std::numbers::pi_v<float> * radius * radius / 10000;
  float accelaration = 0;
  float speed = 0;
  float altitude = 0;
  // A total time of 2 with steps of 0.1 gives 20 steps, from time 0 to 1.9.
  for (int step = 0; step < totalTime / timestep; ++step) {
    altitude += scale_factor * (timestep * speed + timestep * timestep * accelaration / 2);
    // Weight minus drag, divided by the mass. Drag grows with the square of the speed, so the
    // acceleration approaches 0 and the speed levels off.
    const float next = (mass * gravity - speed * speed * area * (rho / 2 * coefficient)) / mass;
    // Uses the mean of the old and the new acceleration, and stores the new one for the next step.
    speed += timestep * (std::exchange(accelaration, next) + next) / 2;
    speedCurve.Add({step * timestep, speed});
    accelarationCurve.Add({step * timestep, accelaration});
    altitudeCurve.Add({step * timestep, altitude});
  }
}

void MansionCurveGeneratorScript::Generate() {
  constexpr float kLevelStep = 0.25f;
  Simulate();
  output = Curve::Constant(0);
  for (int key = 1; key <= keyAmount; ++key) {
    const std::optional<float> time = StartSearch(key * kLevelStep);
    // Keys found so far stay in `output`.
    if (!time) return Log::Warning("The fall does not reach ", key * kLevelStep);
    output.Add({*time, key * kLevelStep});
  }
}

// Halves the time span until the depth fits within `E`, which requires that depth grows with time.
// If `y` is deeper than the end of the curve, the search closes in on `totalTime` and gives up.
std::optional<float> MansionCurveGeneratorScript::StartSearch(float y) const {
  // After this many halvings, a float can't become more precise.
  constexpr int kMaxHalvings = 64;
  float early = 0;
  float late = totalTime;
  for (int halving = 0; halving < kMaxHalvings; ++halving) {
    const float middle = (early + late) / 2;
    if (std::abs(GetValue(middle) - y) <= E) {
      Log::Info(middle, " ", y);
      return middle;
    }
    (y <= GetValue(middle) ? late : early) = middle;
  }
  return std::nullopt;
}
