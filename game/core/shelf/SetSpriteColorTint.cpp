/*
 * Applies the colour in OnStart only, so a later change of `color` has no effect. An object
 * without a sprite is left as it is.
 */
#include "game/core/shelf/SetSpriteColorTint.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

REGISTER(SetSpriteColorTint);

void SetSpriteColorTint::Describe(Description<SetSpriteColorTint>& type) {
  type.Field("color", &SetSpriteColorTint::color);
}

void SetSpriteColorTint::OnStart() {
  if (SpriteView* const view = Object().Get<SpriteView>()) view->SetColor(color);
}
