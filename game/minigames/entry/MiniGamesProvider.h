#pragma once

#include "game/minigames/tray/Config.h"
#include "game/ports/MiniGamesPort.h"

// What the floors below see of the tile games.
class MiniGamesProvider final : public Tracked, public MiniGamesPort {
 public:
  MiniGamesProvider() { Provide(this); }

  int GetCount_ItemHelp(ITEMHELP_TYPE booster) const override { return Config::GetCount_ItemHelp(booster); }
};
