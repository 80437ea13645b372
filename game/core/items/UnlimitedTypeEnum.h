#pragma once

#include "engine/objects/Enum.h"

// What can be had without limit for a time.
NAMED_ENUM(UnlimitedTypeEnum, Invalid = 0, Life = 1, MultiColorBooster = 2, BombAndRocket = 3, Propeller = 4);
