/*
 * Ends the game by way of a quit scene, or restarts it from the welcome scene.
 */
#include "game/startup/loading/QuitHelper.h"

#include "engine/device/System.h"
#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "engine/objects/SceneLoad.h"
#include "game/core/app/SceneNames.h"

void QuitHelper::QuitGame(std::string_view source) {
  static bool isQuitting = false;
  // The exchange sets the flag and returns its old value, so only the first call passes. The flag
  // is never reset.
  if (std::exchange(isQuitting, true)) return;
  // The lambda runs after the load, when the text behind `source` may be gone, so it keeps its own
  // copy.
  Scenes::Load(SceneNames::kQuit).OnDone(Forever(), [source = std::string(source)] { TriggerQuit(source); });
}

void QuitHelper::TriggerQuit(std::string_view source) {
  Log::Info(source, " is triggering Application.Quit()");
  System::Current().Quit();
}

void QuitHelper::RestartGame(std::string_view source) {
  Log::Info(source, " is triggering RestartGame");
  Container::Restart();
  Scenes::LoadNow(SceneNames::kWelcome);
}
