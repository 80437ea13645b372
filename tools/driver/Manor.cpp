/*
 * Opens and lists popups and prepares the store and the language through the game's own managers.
 * PrepareStore has to run before other values are stored.
 */
#include "tools/driver/Manor.h"

#include "engine/objects/Scenes.h"
#include "game/core/store/MyDB.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Game.h"

void Manor::OpenPopup(Game& game, const std::string& name) {
  if (!Scenes::FindOne<PopContainer>()) Scenes::LoadNow("PopupStage");
  // The manager can exist before it has a container, and Show needs both.
  game.Until("popups can show", [] { return PopupManager::Instance && PopupManager::Instance->DefaultContainer(); });
  if (!PopupManager::Instance->Show(name)) throw DriverFailure(Concat("\"", name, "\" does not open"));
}

std::vector<std::string> Manor::OpenPopups() {
  std::vector<std::string> open;
  if (!PopupManager::Instance) return open;
  for (const GamePopup* const popup : PopupManager::Instance->OpenPopups()) open.push_back(popup->Object().Name());
  return open;
}

void Manor::PrepareStore() { MyDB::CheckFirstRun(); }

void Manor::SetLanguage(const std::string& code) {
  // The stored code serves a manager that starts later. One that already runs is told directly.
  Preferences::SetText(MyLocalizationManager::kLanguageKey, code);
  if (MyLocalizationManager::Instance) MyLocalizationManager::Instance->ChangeLanguage(code);
}

// There is no board here, so no square has a point.
std::optional<Vec2> Manor::PointOf(Square) { return std::nullopt; }
