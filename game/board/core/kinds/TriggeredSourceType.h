#pragma once

#include "engine/objects/Enum.h"

// What causes a hit on a square:
//   PowerBoost: a power-up's effect reaches the square.
//   Neighbor: a piece on a neighbouring square matches, or is struck by a tool or a multi-colour booster.
//   Mallet: the player uses the hammer.
//   Match: the piece on the square matches.
//   Merge: the piece on the square matches, but lies under an obstacle.
//   DropDestroy: a piece on a neighbouring square is removed.
//   CandyCollectorTarget: a piece has flown to a collector block.
//   MultiColorBoosterImpect: a multi-colour booster strikes a piece beside a block.
NAMED_ENUM(TriggeredSourceType, PowerBoost = 0, Neighbor = 1, Mallet = 2, Match = 3, Merge = 4, DropDestroy = 5,
           CandyCollectorTarget = 6, MultiColorBoosterImpect = 7);

// How a layer of a square reacts to a hit. Pass: there is no such layer, so the next one below is asked. Hit: the layer
// takes the hit. Deny: it takes no damage, but the layers below aren't hit either.
NAMED_ENUM(TriggeredCandyResultEnum, Pass = 0, Hit = 1, Deny = 2);
