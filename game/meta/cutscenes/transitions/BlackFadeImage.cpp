/*
 * Fades its own object in and out as one tween sequence, which is kept so that the next fade can
 * finish it first.
 */
#include "game/meta/cutscenes/transitions/BlackFadeImage.h"

#include "engine/objects/GameObject.h"

REGISTER(BlackFadeImage);

void BlackFadeImage::DoFade(float comeTime, float goTime, float interval, Callback<> callback) {
  fading.Complete();
  // With 1, 2 and 0.5 the callback comes after 3.5 seconds.
  fading = Tween::Sequence(this)
               .Append(Tween::Fade(Object(), 1, comeTime))
               .Interval(interval)
               .Append(Tween::Fade(Object(), 0, goTime))
               .OnComplete(std::move(callback));
}

void BlackFadeImage::Skip() {
  constexpr float kSeconds = 0.1f;
  Tween::Fade(Object(), 0, kSeconds);
}
