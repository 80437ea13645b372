#pragma once

#include "engine/objects/Ordered.h"
#include "game/core/items/Match3BoosterType.h"

// The boosters that the player takes into a level.
struct Match3BoosterItemSelection {
  OrderedMap<Match3BoosterType, bool> selectionsOfBooster;
};
