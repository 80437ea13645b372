#pragma once

#include "game/ports/Port.h"

enum class ITEMHELP_TYPE;

// The tile games.
class MiniGamesPort : public Port<MiniGamesPort> {
 public:
  virtual int GetCount_ItemHelp(ITEMHELP_TYPE /*booster*/) const { return 0; }
};
