/*
 * Passes a hit down through the layers of a square until one of them answers with something other
 * than Pass. Each kind of layer has its own manager, which decides what the hit does to it.
 * TriggerAroundEvent sends the same hit to the four neighbours and leaves out the square itself.
 */
#include "game/board/core/hits/TriggeringCandyHelpers.h"

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

bool TriggeringCandyHelpers::TriggerEvent(SquarePos position, TriggeredSourceType source, int sourceId,
                                          DropItemType sourceType) {
  using enum TriggeredCandyResultEnum;
  // Callers may pass squares beyond the edge, as TriggerAroundEvent does. They just take no hit.
  if (!MyBoardManager::Instance || !MyBoardManager::Instance->ValidatePosition(position)) return false;
  TriggeredCandyResultEnum result = Pass;
  // A missing manager counts as Pass. Any other answer ends the search, so a layer can shield
  // those under it even if it takes no hit itself. The order of the three calls below is therefore
  // the order of the layers.
  const auto ask = [&](const auto& manager, auto decrease) {
    if (result == Pass && manager) result = (*manager.*decrease)(position, source, sourceId, sourceType);
  };
  ask(SquareGroupBlockManager::Instance, &SquareGroupBlockManager::DecreaseSquareGroupBlockDurability);
  ask(BoardCandyObstacleItemHandler::Instance, &BoardCandyObstacleItemHandler::DecreaseObstacleDurability);
  ask(MyChocoKulfiManager::Instance, &MyChocoKulfiManager::DecreaseIceDurability);
  return result == Hit;
}

void TriggeringCandyHelpers::TriggerAroundEvent(SquarePos position, TriggeredSourceType source, int sourceId,
                                                DropItemType sourceType) {
  // Only these two sources are stopped by walls; other hits go through.
  const bool mindsWalls = source == TriggeredSourceType::Neighbor || source == TriggeredSourceType::DropDestroy;
  for (const SquarePos side : {SquarePos::Left, SquarePos::Up, SquarePos::Right, SquarePos::Down}) {
    if (mindsWalls && Walls::BothBetween(position, position + side)) continue;
    TriggerEvent(position + side, source, sourceId, sourceType);
  }
}
