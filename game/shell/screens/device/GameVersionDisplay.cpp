/*
 * Puts a "v" before the app version that the device reports and writes it to the label whenever
 * the component is enabled.
 */
#include "game/shell/screens/device/GameVersionDisplay.h"

#include "engine/objects/Description.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"

REGISTER(GameVersionDisplay);

void GameVersionDisplay::Describe(Description<GameVersionDisplay>& type) {
  type.Field("_versionText", &GameVersionDisplay::_versionText);
}

void GameVersionDisplay::OnEnabled() { _versionText->SetPlain("v" + Device::Current().appVersion); }
