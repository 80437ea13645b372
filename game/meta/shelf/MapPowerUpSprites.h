#pragma once

#include <vector>

#include "game/board/core/kinds/BoardUtilities.h"

struct MapPowerUpSprites {
  static void Describe(Description<MapPowerUpSprites>& type);

  // Returns null if the list has no sprite for this type.
  SpritePtr GetSprite(DropItemType powerupType) const;

  std::vector<PowerUpSprite> Sprites;
};
