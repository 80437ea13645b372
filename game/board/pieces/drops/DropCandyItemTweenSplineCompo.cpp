/*
 * Makes the settings of a piece's flight to its goal available to the engine under text names; the
 * component holds only data, and the flight itself is not computed here.
 */
#include "game/board/pieces/drops/DropCandyItemTweenSplineCompo.h"

REGISTER(DropCandyItemTweenSplineCompo);

void DropCandyItemTweenSplineCompo::Describe(Description<DropCandyItemTweenSplineCompo>& type) {
  using Flight = DropCandyItemTweenSplineCompo;
  // Each name is a string apart from the member it points to, so renaming a member does not rename
  // its field.
  type.Field("startHandleAngle", &Flight::startHandleAngle)
      .Field("minMultiplier", &Flight::minMultiplier)
      .Field("maxMultiplier", &Flight::maxMultiplier)
      .Field("endHandleAngle", &Flight::endHandleAngle)
      .Field("endHandleMultiplier", &Flight::endHandleMultiplier)
      .Field("speedCurve", &Flight::speedCurve)
      .Field("scaleCurve", &Flight::scaleCurve)
      .Field("rotationCurve", &Flight::rotationCurve)
      .Field("duration", &Flight::duration)
      .Field("enableClipping", &Flight::enableClipping)
      .Field("minDiffX", &Flight::minDiffX)
      .Field("maxDiffX", &Flight::maxDiffX);
}
