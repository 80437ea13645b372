#pragma once

#include "engine/objects/Enum.h"

// How the items of a spawn pattern are walked.
NAMED_ENUM(CandySpawnPatternEnumTypes, Loop = 0, Shuffle = 1, Once = 2, ShuffleFirst = 3);
