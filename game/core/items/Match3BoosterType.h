#pragma once

#include "engine/objects/Enum.h"

// The boosters that are used in a level or taken into it.
enum class Match3BoosterType {
  None = 0,
  BombBooster = 1,
  CrossBooster = 2,
  BombAndRocket = 3,
  DoublePropellers = 4,
  MultiColorBooster = 5,
  Mallet = 6,
  MagicWand = 7,
};
ENUM_NAMES(Match3BoosterType, None, BombBooster, CrossBooster, BombAndRocket, DoublePropellers, MultiColorBooster,
           Mallet, MagicWand);
