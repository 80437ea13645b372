#include "game/shell/shelf/ColorAnimation.h"

#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "game/core/services/DebugClass.h"

REGISTER(ColorAnimation);

void ColorAnimation::Describe(Description<ColorAnimation>& type) {
  type.Field("_colorsToAnimate", &ColorAnimation::_colorsToAnimate)
      .Field("_image", &ColorAnimation::_image)
      .Field("_colorLerpTime", &ColorAnimation::_colorLerpTime);
}

void ColorAnimation::OnStart() {
  if (_colorsToAnimate.size() < 2) return DebugClass::DebugErrorMessage("Plz Assign morethan a 2 colors to animate!!");
  Tween::KillAll(_image);
  Run(Cycle());
}

// Changes the colour frame by frame. With tweens that follow each other, the driver (tools/driver/) would wait for
// their end for ever.
Routine ColorAnimation::Cycle() {
  for (size_t index = 0;; index = (index + 1) % _colorsToAnimate.size()) {
    const Color from = _image->GetColor();
    for (float progress = 0; progress < 1;) {
      co_await NextFrame();
      progress = std::min(progress + Clock::UnscaledDelta() / _colorLerpTime, 1.0f);
      _image->SetColor(from + (_colorsToAnimate[index] - from) * Eased(Ease::OutQuad, progress));
    }
  }
}
