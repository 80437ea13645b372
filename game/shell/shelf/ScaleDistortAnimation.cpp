/*
 * Drives the object's scale and one drawing value from two curves that share the same progress.
 * OnStart or a call by name launches the routine, and each pass takes about `distortionTime`
 * seconds of scaled time. `isLoop` is read only between passes, so clearing it lets the current
 * pass finish.
 */
#include "game/shell/shelf/ScaleDistortAnimation.h"

#include <cmath>

#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

REGISTER(ScaleDistortAnimation);

void ScaleDistortAnimation::Describe(Description<ScaleDistortAnimation>& type) {
  type.Field("scaleAnimationCurve", &ScaleDistortAnimation::scaleAnimationCurve)
      .Field("distortionAnimationCurve", &ScaleDistortAnimation::distortionAnimationCurve)
      .Field("distortionRange", &ScaleDistortAnimation::distortionRange)
      .Field("distortionTime", &ScaleDistortAnimation::distortionTime)
      .Field("scaleRange", &ScaleDistortAnimation::scaleRange)
      .Field("isLoop", &ScaleDistortAnimation::isLoop)
      .Field("distortionVariable", &ScaleDistortAnimation::distortionVariable)
      .Field("distortionMaterial", &ScaleDistortAnimation::distortionMaterial)
      .Call("PlayScaleDistortAnimation", &ScaleDistortAnimation::PlayScaleDistortAnimation);
}

void ScaleDistortAnimation::PlayScaleDistortAnimation() { Run(Cycle()); }

Routine ScaleDistortAnimation::Cycle() {
  // This is also checked before the first pass, so nothing plays if `isLoop` is false at the
  // start.
  while (isLoop) {
    for (float progress = 0; progress <= 1;) {
      progress += Clock::Delta() / distortionTime;
      // The curve picks a point between the two ends of the range: with a range from 1 to 3, a
      // value of 0.5 gives scale 2. The clamp keeps the scale within its range. The distortion
      // below isn't clamped, so its curve may go beyond the ends.
      Object().SetLocalScale(std::lerp(scaleRange.x, scaleRange.y, Clamp01(scaleAnimationCurve.At(progress))));
      const float distortion = std::lerp(distortionRange.x, distortionRange.y, distortionAnimationCurve.At(progress));
      if (distortionMaterial) distortionMaterial->SetLook(distortionVariable, distortion);
      co_await NextFrame();
    }
  }
}
