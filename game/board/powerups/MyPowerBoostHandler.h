#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Fires power-ups, alone and in pairs.
class MyPowerBoostHandler final : public BoardManager<MyPowerBoostHandler> {
 public:
  static int GetPowerBoostPriority(DropItemType /*type*/) { return 0; }
  bool UsePowerBoost(SquarePos /*position*/) { return false; }
  bool UsePowerBoost(SquarePos /*position*/, DropItemType /*selectedType*/) { return false; }
  void UseCombo(SquarePos /*primaryPosition*/, SquarePos /*secondaryPosition*/) {}
  void SetMergeLock(SquarePos /*position*/) {}
  void RemoveMergeLock(SquarePos /*position*/) {}
};
