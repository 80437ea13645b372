#pragma once

#include "engine/objects/Enum.h"

// The order in which a spawn pattern releases its items:
//   Loop: as listed, again and again.
//   Shuffle: as listed the first time, then in a new random order each time.
//   Once: as listed, then only random colours.
//   ShuffleFirst: in a new random order each time.
NAMED_ENUM(CandySpawnPatternEnumTypes, Loop = 0, Shuffle = 1, Once = 2, ShuffleFirst = 3);
