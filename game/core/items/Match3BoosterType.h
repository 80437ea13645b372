#pragma once

#include "engine/objects/Enum.h"

// The boosters of the normal levels. The player uses some of them during a level, and takes the others into it.
NAMED_ENUM(Match3BoosterType, None = 0, BombBooster = 1, CrossBooster = 2, BombAndRocket = 3, DoublePropellers = 4,
           MultiColorBooster = 5, Mallet = 6, MagicWand = 7);
