#pragma once

#include "engine/objects/Enum.h"

// The test groups of players. Each of the four groups is a bit, so a value can stand for several groups.
NAMED_ENUM(TestGroupEnum, None = 0, Group1 = 1, Group2 = 2, Group3 = 4, Group4 = 8, Group12 = 3, Group34 = 12,
           Group123 = 7, Group1234 = 15);
