#pragma once

#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/tray/Config.h"
#include "game/ports/MiniGamesPort.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"

// What the floors below see of the tile games.
class MiniGamesProvider final : public Tracked, public MiniGamesPort {
 public:
  MiniGamesProvider() {
    Provide(this);
    DataDeletion::OnWipe.Add(this, &tilematch::SaveController::DeleteSaveFile);
  }

  int GetCount_ItemHelp(ITEMHELP_TYPE booster) const override { return Config::GetCount_ItemHelp(booster); }
};
