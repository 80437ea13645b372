#pragma once

#include <vector>

#include "game/board/core/kinds/BoardUtilities.h"

struct MapPowerUpSprites {
  static void Describe(Description<MapPowerUpSprites>& type);

  // None for a kind that is not listed.
  SpritePtr GetSprite(DropItemType powerupType) const;

  std::vector<PowerUpSprite> Sprites;
};
