#include "game/app/Launch.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/GameSettings.h"
#include "game/startup/delivery/published/PublishedContent.h"

Setup Launch::GameSetup() {
  Setup setup;
  setup.content = Setup::GameContent();
  setup.installer = "ProjectInstaller";
  return setup;
}

void Launch::Begin() {
  PublishedContent::TakeHeld();
  Scenes::LoadNow(GameSettings::Get().firstScene);
}
