#include "game/board/core/hits/TriggeringCandyHelpers.h"

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

void TriggeringCandyHelpers::TriggerEvent(SquarePos position, TriggeredSourceType source, int sourceId,
                                          DropItemType sourceType) {
  constexpr auto kPass = TriggeredCandyResultEnum::Pass;
  if (!MyBoardManager::Instance || !MyBoardManager::Instance->ValidatePosition(position)) return;
  const auto blocks = SquareGroupBlockManager::Instance;
  if (blocks && blocks->DecreaseSquareGroupBlockDurability(position, source, sourceId, sourceType) != kPass) return;
  const auto obstacles = BoardCandyObstacleItemHandler::Instance;
  if (obstacles && obstacles->DecreaseObstacleDurability(position, source, sourceId, sourceType) != kPass) return;
  if (const auto ice = MyChocoKulfiManager::Instance)
    ice->DecreaseIceDurability(position, source, sourceId, sourceType);
}

void TriggeringCandyHelpers::TriggerAroundEvent(SquarePos position, TriggeredSourceType source, int sourceId,
                                                DropItemType sourceType) {
  const bool mindsWalls = source == TriggeredSourceType::Neighbor || source == TriggeredSourceType::DropDestroy;
  for (const SquarePos side : {SquarePos::Left, SquarePos::Up, SquarePos::Right, SquarePos::Down}) {
    if (mindsWalls && Walls::BothBetween(position, position + side)) continue;
    TriggerEvent(position + side, source, sourceId, sourceType);
  }
}
