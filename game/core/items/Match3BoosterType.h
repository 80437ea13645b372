#pragma once

#include "engine/objects/Enum.h"

// The boosters that are used in a level or taken into it.
NAMED_ENUM(Match3BoosterType, None = 0, BombBooster = 1, CrossBooster = 2, BombAndRocket = 3, DoublePropellers = 4,
           MultiColorBooster = 5, Mallet = 6, MagicWand = 7);
