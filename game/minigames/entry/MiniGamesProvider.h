#pragma once

#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/tray/Config.h"
#include "game/ports/MiniGamesPort.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"

// Lets the lower layers of the game ask for the tray game's boosters. Also deletes the tile-match game's save when the
// player's data is wiped.
class MiniGamesProvider final : public Tracked, public MiniGamesPort {
 public:
  MiniGamesProvider() {
    Provide(this);
    DataDeletion::OnWipe.Add(this, &tilematch::SaveController::DeleteSaveFile);
  }

  int GetCount_ItemHelp(ITEMHELP_TYPE booster) const override { return Config::GetCount_ItemHelp(booster); }
};
