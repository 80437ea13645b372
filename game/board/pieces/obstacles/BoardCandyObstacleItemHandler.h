#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Puts obstacles on squares, and answers the hits on them.
class BoardCandyObstacleItemHandler final : public BoardManager<BoardCandyObstacleItemHandler> {
 public:
  void CreateObstacleItemModel(MyBoardItemSquareModel& /*square*/, ObstacleItemType /*type*/) {}
  void CreateObstacleObjectsFromModel(SquarePos /*position*/) {}
  TriggeredCandyResultEnum DecreaseObstacleDurability(SquarePos /*position*/, TriggeredSourceType /*source*/,
                                                      int /*sourceId*/, DropItemType /*sourceItemType*/) {
    return TriggeredCandyResultEnum::Pass;
  }
  bool IsGeneratorType(ObstacleItemType /*type*/) const { return false; }
};
