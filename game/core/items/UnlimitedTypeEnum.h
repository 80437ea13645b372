#pragma once

#include "engine/objects/Enum.h"

// The items that the player can have without limit for a time, such as half an hour of lives.
NAMED_ENUM(UnlimitedTypeEnum, Invalid = 0, Life = 1, MultiColorBooster = 2, BombAndRocket = 3, Propeller = 4);
