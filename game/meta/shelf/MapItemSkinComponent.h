#pragma once

#include "game/meta/mansion/items/MapItemLooks.h"

// One of the looks that a player can choose for a thing.
class MapItemSkinComponent final : public MapItemLook {
 public:
  // Shows or hides the pieces one after the other.
  Promise<> AppearDisappear(bool appear);
};
