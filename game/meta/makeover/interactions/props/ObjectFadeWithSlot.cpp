/*
 * Moves a sprite's alpha by one small step for each call of UpdateObjectColorAlpha, starting from
 * clear or opaque.
 */
#include "game/meta/makeover/interactions/props/ObjectFadeWithSlot.h"

#include "engine/draw/SpriteView.h"
#include "engine/time/Clock.h"

REGISTER(ObjectFadeWithSlot);

void ObjectFadeWithSlot::Describe(Description<ObjectFadeWithSlot>& type) {
  type.Field("mySpriteRenderer", &ObjectFadeWithSlot::mySpriteRenderer)
      .Field("fadeAmount", &ObjectFadeWithSlot::fadeAmount)
      .Field("operationType", &ObjectFadeWithSlot::operationType)
      .Field("value", &ObjectFadeWithSlot::value)
      .Call("UpdateObjectColorAlpha", &ObjectFadeWithSlot::UpdateObjectColorAlpha);
}

void ObjectFadeWithSlot::OnEnabled() { mySpriteRenderer->SetAlpha(operationType == OperationType::Increase ? 0 : 1); }

void ObjectFadeWithSlot::UpdateObjectColorAlpha() {
  // The step is `fadeAmount` times the frame's seconds, times the number behind `operationType`.
  // With 0.5 and a frame of 0.02 seconds, that is 0.01 times that number.
  value = Clamp01(value + fadeAmount * Clock::Delta() * float(operationType));
  mySpriteRenderer->SetAlpha(value);
}
