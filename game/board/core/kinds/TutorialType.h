#pragma once

#include "engine/objects/Enum.h"

// What a tutorial on the board asks the player to do.
NAMED_ENUM(TutorialType, None = 0, Swap = 1, DoubleClick = 2, ClickToContinue = 3, Mallet = 4,
           MultiColorBoosterHammer = 5, Temporary = 6, SwapHint = 7, DoubleClickHint = 8, CrossBooster = 9,
           BombBooster = 10);
