#pragma once

#include "engine/objects/Enum.h"

// How the items of a spawn pattern are walked.
enum class CandySpawnPatternEnumTypes {
  Loop = 0,
  Shuffle = 1,
  Once = 2,
  ShuffleFirst = 3,
};
ENUM_NAMES(CandySpawnPatternEnumTypes, Loop, Shuffle, Once, ShuffleFirst);
