#pragma once

#include <gmock/gmock.h>

#include "engine/audio/Audio.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Play.h"

// Runs `body` in the scene "PopupStage", with some popups for tests. "A", "B" and "C" are plain ones, "Low" and "High"
// lie on layers of their own.
inline void OnStage(const std::function<void(Game&, PopupManager&)>& body, const DataFolder& data = {}) {
  const auto addPopups = [](Setup& setup) { setup.content.push_back(Setup::ProjectFolder() / "tests/data/popups"); };
  Play({.data = data, .open = "PopupStage", .adjust = addPopups}, [&](Game& game) {
    game.Until("the popup manager is ready", [] { return bool(PopupManager::Instance); });
    body(game, *PopupManager::Instance);
  });
}

// Returns 0 if the sound isn't playing.
inline float HeardVolume(std::string_view sound) {
  float volume = 0;
  for (const Audio::Heard& heard : Audio::Playing()) volume += heard.name == sound ? heard.volume : 0;
  return volume;
}
