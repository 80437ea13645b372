#pragma once

#include "engine/objects/Enum.h"

// What a developer's tap on a square does. Swap is ordinary play.
NAMED_ENUM(Match3DebugActionMod, Swap, Mallet, MagicWand, Bomb, RocketH, RocketV, Propeller, MultiColorBooster,
           MultiColorBoosterDrop, Obstacle, PinkFruit, BreakableRopeLeft, BreakableRopeRight, BreakableRopeBottom,
           BreakableRopeUp, BackCarpet, EraseAll, EraseDrop, CrossBooster, RopeLeft, RopeRight, RopeBottom, RopeUp);
