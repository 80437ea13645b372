#pragma once

#include <string>

#include "engine/objects/Description.h"

// The settings in content/settings/game.json.
struct GameSettings {
  static constexpr int kFrameRate = 60;

  static const GameSettings& Get();
  static void Describe(Description<GameSettings>& type);

  // Returns true if `contentAddress` ends in ".test/". No real server has such an address: the content then comes from
  // this machine.
  bool UsesLocalContent() const;

  std::string title;
  std::string firstScene;
  // The server from which the game downloads its content. Ends in "/".
  std::string contentAddress;
};
