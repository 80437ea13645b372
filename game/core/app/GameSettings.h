#pragma once

#include <string>

#include "engine/objects/Description.h"

// content/settings/game.json.
struct GameSettings {
  static constexpr int kFrameRate = 60;

  static const GameSettings& Get();
  static void Describe(Description<GameSettings>& type);

  // Whether the content address names no real server, so that the one on this machine stands in.
  bool UsesLocalContent() const;

  std::string title;
  std::string firstScene;
  // Ends in "/".
  std::string contentAddress;
};
