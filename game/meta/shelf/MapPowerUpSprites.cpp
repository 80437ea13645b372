/*
 * Finds the picture for a power-up type in a list of pairs.
 */
#include "game/meta/shelf/MapPowerUpSprites.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

void MapPowerUpSprites::Describe(Description<MapPowerUpSprites>& type) {
  type.Field("Sprites", &MapPowerUpSprites::Sprites);
}

// Searches from the front, so if a type is listed twice, the first entry wins.
SpritePtr MapPowerUpSprites::GetSprite(DropItemType powerupType) const {
  const auto found = std::ranges::find(Sprites, powerupType, &PowerUpSprite::PowerupType);
  return found == Sprites.end() ? nullptr : found->Sprite;
}
