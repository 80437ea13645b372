#pragma once

#include "engine/draw/Spline.h"
#include "engine/objects/Component.h"

// The eight ways in which a propeller or boomerang can fly, each from its own place at 0, 0.
class FlightPaths final : public Component {
 public:
  static void Describe(Description<FlightPaths>& type);
  // The way in the world, with its end and the end's handle moved to `landing`.
  static Spline Aim(const Spline& way, Vec3 start, Vec3 landing);

  // For a target so many columns and rows away.
  const Spline& GetSpline(int diffCol, int diffRow) const;

  Spline topLeftSpline;
  Spline topRightSpline;
  Spline bottomLeftSpline;
  Spline bottomRightSpline;
  Spline topSpline;
  Spline rightSpline;
  Spline bottomSpline;
  Spline leftSpline;
};
