/*
 * Holds one path shape for each direction, picks one by the signs of the distance, and fits it
 * between two places in the world.
 */
#include "game/board/powerups/propeller/FlightPaths.h"

REGISTER(FlightPaths);

void FlightPaths::Describe(Description<FlightPaths>& type) {
  type.Field("topLeftSpline", &FlightPaths::topLeftSpline)
      .Field("topRightSpline", &FlightPaths::topRightSpline)
      .Field("bottomLeftSpline", &FlightPaths::bottomLeftSpline)
      .Field("bottomRightSpline", &FlightPaths::bottomRightSpline)
      .Field("topSpline", &FlightPaths::topSpline)
      .Field("rightSpline", &FlightPaths::rightSpline)
      .Field("bottomSpline", &FlightPaths::bottomSpline)
      .Field("leftSpline", &FlightPaths::leftSpline);
}

// With four points, the first two move by `start` and the last two by `endShift`. If the path ends
// at x = 4 and the landing is at x = 7, these two move by 3. A path of two points or fewer becomes
// a straight line.
Spline FlightPaths::Aim(const Spline& way, Vec3 start, Vec3 landing) {
  constexpr size_t kEndAndHandle = 2;
  std::vector<Vec3> points = way.Points();
  if (points.size() <= kEndAndHandle) return Spline::Lines({start, landing});
  const Vec3 endShift = landing - points.back();
  for (size_t i = 0; i < points.size(); ++i) points[i] += i + kEndAndHandle < points.size() ? start : endShift;
  return Spline::Bezier(std::move(points));
}

// Only the signs count, and a positive row difference means up: -2, 3 gives the top left path. A
// distance of 0, 0 takes the top right path.
const Spline& FlightPaths::GetSpline(int diffCol, int diffRow) const {
  if (diffCol < 0) return diffRow == 0 ? leftSpline : diffRow > 0 ? topLeftSpline : bottomLeftSpline;
  if (diffCol > 0) return diffRow == 0 ? rightSpline : diffRow > 0 ? topRightSpline : bottomRightSpline;
  return diffRow == 0 ? topRightSpline : diffRow > 0 ? topSpline : bottomSpline;
}
