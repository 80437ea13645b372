#pragma once

#include "engine/objects/Enum.h"

// The kind of a reward or a price: a currency, a booster, or an item that is unlimited for a time.
NAMED_ENUM(ExchangeTypeEnum, None = 0, Score = 1, Booster = 2, Unlimited = 3);
