#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The blocks that cover several squares.
class SquareGroupBlockManager final : public BoardManager<SquareGroupBlockManager> {
 public:
  TriggeredCandyResultEnum DecreaseSquareGroupBlockDurability(SquarePos /*position*/, TriggeredSourceType /*source*/,
                                                              int /*sourceId*/, DropItemType /*sourceType*/) {
    return TriggeredCandyResultEnum::Pass;
  }
};
