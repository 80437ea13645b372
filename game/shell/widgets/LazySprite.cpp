/*
 * Fetches the picture by its Name from Textures/Loading/ unless one is already set, and keeps it.
 */
#include "game/shell/widgets/LazySprite.h"

#include "engine/files/Assets.h"

void LazySprite::Describe(Description<LazySprite>& type) {
  type.Field("Name", &LazySprite::Name).Field("Sprite", &LazySprite::Sprite);
}

const SpritePtr& LazySprite::GetSprite() {
  if (!Sprite) Sprite = Assets::Load<::Sprite>("Textures/Loading/" + Name);
  return Sprite;
}
