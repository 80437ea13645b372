#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

// A freezer on 2 x 2 squares, with a timer from 0 to 5. Hits move the timer in one direction, the player's moves in the
// other; see IceFreezerBlockController.
struct IceFreezerBlockModel final : SquareGroupBlockModel {
  IceFreezerBlockModel(SquarePos primaryPosition, int amount);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  int FreezerTimer = 0;
  // If the timer is higher than this and is raised again, the freezer bursts.
  int maxTime = 4;
  // True while the freezer is being removed. It accepts no more hits then.
  bool IgnoreTriggers = false;
};
