#pragma once

#include "engine/objects/Enum.h"

// A set of bits, one for each group of players.
enum class TestGroupEnum {
  None = 0,
  Group1 = 1,
  Group2 = 2,
  Group3 = 4,
  Group4 = 8,
  Group12 = 3,
  Group34 = 12,
  Group123 = 7,
  Group1234 = 15,
};
ENUM_NAMES(TestGroupEnum, None, Group1, Group2, Group3, Group4, Group12, Group34, Group123, Group1234);
