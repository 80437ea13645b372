#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The ice on the floor and the lollies under it.
class MyChocoKulfiManager final : public BoardManager<MyChocoKulfiManager> {
 public:
  TriggeredCandyResultEnum DecreaseIceDurability(SquarePos /*position*/, TriggeredSourceType /*source*/,
                                                 int /*sourceId*/, DropItemType /*sourceType*/) {
    return TriggeredCandyResultEnum::Pass;
  }
};
