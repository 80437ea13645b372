#pragma once

#include "engine/objects/Enum.h"

// The currencies.
enum class ScoreTypeEnum { Invalid = 0, Coin = 1, Star = 2, Life = 3 };
ENUM_NAMES(ScoreTypeEnum, Invalid, Coin, Star, Life);
