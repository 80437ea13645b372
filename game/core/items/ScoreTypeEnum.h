#pragma once

#include "engine/objects/Enum.h"

// The currencies.
NAMED_ENUM(ScoreTypeEnum, Invalid = 0, Coin = 1, Star = 2, Life = 3);
