/*
 * Steps through a list of sprites on a timer: after initialWait it shows one picture, then another
 * every Speed seconds.
 */
#include "game/services/shelf/FramesScript.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteView.h"
#include "engine/ui/Image.h"

REGISTER(FramesScript);

void FramesScript::Describe(Description<FramesScript>& type) {
  using Self = FramesScript;
  type.Field("MySpriteRenderer", &Self::MySpriteRenderer)
      .Field("ImageComponent", &Self::ImageComponent)
      .Field("Speed", &Self::Speed)
      .Field("Framesss", &Self::Framesss)
      .Field("IsLoopingAnimation", &Self::IsLoopingAnimation)
      .Field("IsImage", &Self::IsImage)
      .Field("initialWait", &Self::initialWait);
}

void FramesScript::OnEnabled() {
  const auto begin = [this] {
    Step();
    ticks = Tween::Every(this, Speed, &FramesScript::Step).SetScaled();
  };
  // `ticks` holds first the wait and then the repeating timer, so one Kill in OnDisabled stops
  // either.
  ticks = Tween::After(this, initialWait, begin).SetScaled();
}

void FramesScript::Step() {
  // Also keeps an empty list away from the modulo below.
  if (i >= Framesss.size()) return;
  IsImage ? ImageComponent->SetSprite(Framesss[i]) : MySpriteRenderer->SetSprite(Framesss[i]);
  // Three pictures give 0, 1, 2, 0.
  i = (i + 1) % Framesss.size();
}
