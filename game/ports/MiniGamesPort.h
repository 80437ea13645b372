#pragma once

#include "game/ports/Port.h"

enum class ITEMHELP_TYPE;

// The tile games.
class MiniGamesPort : public Port<MiniGamesPort> {
 public:
  virtual int GetCount_ItemHelp(ITEMHELP_TYPE /*booster*/) const { return 0; }

  // From a certain level on the player can go there.
  virtual bool IsOpen() const { return false; }
  virtual void Enter() {}

  // Only the tile games let the phone vibrate.
  virtual bool IsVibrationOn() const { return true; }
  virtual void SetVibrationOn(bool /*on*/) {}
};
