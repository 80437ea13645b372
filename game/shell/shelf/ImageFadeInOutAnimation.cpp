/*
 * Starts an endless fade between alpha 0 and 1 on each enabling. With a duration of 1, fading in
 * and out again takes 2 seconds.
 */
#include "game/shell/shelf/ImageFadeInOutAnimation.h"

#include "engine/ui/Image.h"

REGISTER(ImageFadeInOutAnimation);

void ImageFadeInOutAnimation::Describe(Description<ImageFadeInOutAnimation>& type) {
  type.Field("targetImage", &ImageFadeInOutAnimation::targetImage)
      .Field("duration", &ImageFadeInOutAnimation::duration)
      .Field("initialWait", &ImageFadeInOutAnimation::initialWait);
}

void ImageFadeInOutAnimation::OnEnabled() {
  // The last fade may have been stopped halfway, so the alpha is reset before the delay begins.
  targetImage->SetAlpha(0);
  sequence = Tween::Fade(targetImage, 1, duration).SetDelay(initialWait).SetLoops(Tween::kEndless, Loop::YoYo);
}
