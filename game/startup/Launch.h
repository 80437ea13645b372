#pragma once

#include <string>

#include "engine/app/Setup.h"
#include "engine/objects/Description.h"

// content/settings/game.json.
struct GameSettings {
  static const GameSettings& Get();
  static void Describe(Description<GameSettings>& type);

  // Whether the content address names no real server, so that the one on this machine stands in.
  bool UsesLocalContent() const;

  std::string title;
  std::string firstScene;
  // Ends in "/".
  std::string contentAddress;
};

// How a program, the driver or a test brings the game up.
namespace Launch {

inline constexpr int kFrameRate = 60;

// The game's content and installer; data folder, device and the rest are the caller's.
Setup GameSetup();
// Loads the first scene into the running App.
void Begin();

}  // namespace Launch
