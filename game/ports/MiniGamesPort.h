#pragma once

#include "game/ports/Port.h"

enum class ITEMHELP_TYPE;

// The tile games.
class MiniGamesPort : public Port<MiniGamesPort> {
 public:
  virtual int GetCount_ItemHelp(ITEMHELP_TYPE /*booster*/) const { return 0; }

  // Only the tile games let the phone vibrate.
  virtual bool IsVibrationOn() const { return true; }
  virtual void SetVibrationOn(bool /*on*/) {}
};
