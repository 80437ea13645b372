#pragma once

#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/save/PrefsSettings.h"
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
    // The settings window asks before the tile-match scene has loaded its own.
    tilematch::PrefsSettings::Initialise({{Setting::Vibration, true}, {Setting::Volume, 1.0f}});
  }

  int GetCount_ItemHelp(ITEMHELP_TYPE booster) const override { return Config::GetCount_ItemHelp(booster); }
  bool IsVibrationOn() const override { return tilematch::PrefsSettings::GetBool(Setting::Vibration); }
  void SetVibrationOn(bool on) override { tilematch::AudioController::SetVibrationState(on); }

 private:
  using Setting = tilematch::PrefsSettings::Key;
};
