/*
 * Swaps a sprite for `EnterImage`, and sets `ExitImage` when a short timer ends.
 */
#include "game/meta/makeover/interactions/props/SpriteChangeOnCalled.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Tween.h"

REGISTER(SpriteChangeOnCalled);

void SpriteChangeOnCalled::Describe(Description<SpriteChangeOnCalled>& type) {
  type.Field("MyspriteRenderer", &SpriteChangeOnCalled::MyspriteRenderer)
      .Field("EnterImage", &SpriteChangeOnCalled::EnterImage)
      .Field("ExitImage", &SpriteChangeOnCalled::ExitImage)
      .Call("ChangeSprite", &SpriteChangeOnCalled::ChangeSprite);
}

void SpriteChangeOnCalled::ChangeSprite() {
  MyspriteRenderer->SetSprite(EnterImage);
  // The picture shown before the call isn't remembered, so `ExitImage` has to be the tool's normal
  // look.
  Tween::After(this, kSeconds, [this] { MyspriteRenderer->SetSprite(ExitImage); }).SetScaled();
}
