#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The only way to hit a square. At most one layer takes a hit: a block, else the top obstacle, else the floor ice.
// `sourceId` tells the hits of one effect from those of another (-1: none); `sourceType` is the piece that caused it.
namespace TriggeringCandyHelpers {

// Whether a layer has taken it.
bool TriggerEvent(SquarePos position, TriggeredSourceType source, int sourceId, DropItemType sourceType);
inline bool TriggerEvent(SquarePos position, TriggeredSourceType source, DropItemType sourceType = DropItemType::None) {
  return TriggerEvent(position, source, -1, sourceType);
}

// Hits the neighbours to the left, above, to the right and below.
void TriggerAroundEvent(SquarePos position, TriggeredSourceType source, int sourceId, DropItemType sourceType);
inline void TriggerAroundEvent(SquarePos position, TriggeredSourceType source,
                               DropItemType sourceType = DropItemType::None) {
  TriggerAroundEvent(position, source, -1, sourceType);
}

}  // namespace TriggeringCandyHelpers
