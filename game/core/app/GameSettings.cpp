/*
 * Reads the game's settings through Assets, and falls back to default values if they can't be
 * loaded.
 */
#include "game/core/app/GameSettings.h"

#include "engine/files/Assets.h"

CHECK_CONTENT("settings/game", GameSettings);

const GameSettings& GameSettings::Get() {
  // Its texts are empty. It is static because the caller gets a reference that must outlast this
  // call.
  static const GameSettings kMissing;
  const auto settings = Assets::Load<GameSettings>("settings/game");
  return settings ? *settings : kMissing;
}

void GameSettings::Describe(Description<GameSettings>& type) {
  type.Field("title", &GameSettings::title)
      .Field("firstScene", &GameSettings::firstScene)
      .Field("contentAddress", &GameSettings::contentAddress);
}

bool GameSettings::UsesLocalContent() const { return contentAddress.ends_with(".test/"); }
