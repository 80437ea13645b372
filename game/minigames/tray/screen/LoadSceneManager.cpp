/*
 * Reads the level at the start, then sets a one-second timer whose callback loads the play scene.
 */
#include "game/minigames/tray/screen/LoadSceneManager.h"

#include "engine/motion/Tween.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/Config.h"

REGISTER(LoadSceneManager);

namespace {

constexpr float kLoaderSeconds = 1;

}  // namespace

void LoadSceneManager::Describe(Description<LoadSceneManager>& type) {
  type.Field("isLoadMenu", &LoadSceneManager::isLoadMenu);
}

void LoadSceneManager::OnStart() {
  Config::GetCurrLevel();
  Tween::After(this, kLoaderSeconds, &LoadSceneManager::LoadMenuScene);
}

void LoadSceneManager::LoadMenuScene() {
  // If `isLoadMenu` is true, the timer still runs out, but no scene is loaded.
  if (!isLoadMenu) TileGames::Load(kPlayScene);
}
