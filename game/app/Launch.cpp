/*
 * Supplies the game's part of a Setup and loads the first scene.
 */
#include "game/app/Launch.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/GameSettings.h"

Setup Launch::GameSetup() {
  Setup setup;
  setup.content = Setup::GameContent();
  // Must equal the name in REGISTER.
  setup.installer = "ProjectInstaller";
  return setup;
}

void Launch::Begin() { Scenes::LoadNow(GameSettings::Get().firstScene); }
