#pragma once

#include "engine/objects/Enum.h"

// What causes a hit on a square.
enum class TriggeredSourceType {
  PowerBoost = 0,
  Neighbor = 1,
  Mallet = 2,
  Match = 3,
  Merge = 4,
  DropDestroy = 5,
  CandyCollectorTarget = 6,
  MultiColorBoosterImpect = 7,
};
ENUM_NAMES(TriggeredSourceType, PowerBoost, Neighbor, Mallet, Match, Merge, DropDestroy, CandyCollectorTarget,
           MultiColorBoosterImpect);

// A layer's answer to a hit. Only Pass lets it go on to the layer below.
enum class TriggeredCandyResultEnum {
  Pass = 0,
  Hit = 1,
  Deny = 2,
};
ENUM_NAMES(TriggeredCandyResultEnum, Pass, Hit, Deny);
