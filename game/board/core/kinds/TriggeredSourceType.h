#pragma once

#include "engine/objects/Enum.h"

// What causes a hit on a square.
NAMED_ENUM(TriggeredSourceType, PowerBoost = 0, Neighbor = 1, Mallet = 2, Match = 3, Merge = 4, DropDestroy = 5,
           CandyCollectorTarget = 6, MultiColorBoosterImpect = 7);

// A layer's answer to a hit. Only Pass lets it go on to the layer below.
NAMED_ENUM(TriggeredCandyResultEnum, Pass = 0, Hit = 1, Deny = 2);
