#pragma once

#include "game/ports/Port.h"

enum class ITEMHELP_TYPE;

// What analytics ask about the tile games: how many of each booster the player has.
class MiniGamesPort : public Port<MiniGamesPort> {
 public:
  virtual int GetCount_ItemHelp(ITEMHELP_TYPE /*booster*/) const { return 0; }
};
