#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Hits squares. At most one layer of a square takes a hit: the block, or else the top obstacle, or else the ice on the
// floor.
// All hits of one effect, such as one rocket, have the same `sourceId`; some blocks take only one hit from each effect.
// Hits without an effect have the id -1. `sourceType` is the piece that caused the hit.
namespace TriggeringCandyHelpers {

// Returns whether a layer has taken the hit.
bool TriggerEvent(SquarePos position, TriggeredSourceType source, int sourceId, DropItemType sourceType);
inline bool TriggerEvent(SquarePos position, TriggeredSourceType source, DropItemType sourceType = DropItemType::None) {
  return TriggerEvent(position, source, -1, sourceType);
}

// Hits the squares to the left, above, to the right and below.
void TriggerAroundEvent(SquarePos position, TriggeredSourceType source, int sourceId, DropItemType sourceType);
inline void TriggerAroundEvent(SquarePos position, TriggeredSourceType source,
                               DropItemType sourceType = DropItemType::None) {
  TriggerAroundEvent(position, source, -1, sourceType);
}

}  // namespace TriggeringCandyHelpers
