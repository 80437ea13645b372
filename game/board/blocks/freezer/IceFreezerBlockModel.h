#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

// Four squares with a timer from 0 to 5, which hits push one way and moves the other.
struct IceFreezerBlockModel final : SquareGroupBlockModel {
  IceFreezerBlockModel(SquarePos primaryPosition, int amount);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  int FreezerTimer = 0;
  // A push upwards from beyond this bursts it.
  int maxTime = 4;
  // The freezer is on its way out, and takes no more hits.
  bool IgnoreTriggers = false;
};
