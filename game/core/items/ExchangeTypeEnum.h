#pragma once

#include "engine/objects/Enum.h"

// Which store a reward or a price touches.
NAMED_ENUM(ExchangeTypeEnum, None = 0, Score = 1, Booster = 2, Unlimited = 3);
