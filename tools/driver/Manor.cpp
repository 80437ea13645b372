#include "tools/driver/Manor.h"

#include "engine/files/Assets.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Terms.h"
#include "game/core/store/MyDB.h"
#include "game/startup/Launch.h"
#include "tools/driver/Game.h"
#include "tools/driver/Sight.h"

void Manor::OpenPopup(Game& game, const std::string& name) {
  if (!Scenes::FindOne<Canvas>()) Launch::Begin();
  game.Until("a canvas is there", [] { return Scenes::FindOne<Canvas>() != nullptr; });
  GameObject::Spawn("Popups/" + name, &Scenes::FindOne<Canvas>()->Object());
}

std::vector<std::string> Manor::OpenPopups() {
  std::vector<std::string> open;
  for (const std::string& path : Assets::Paths<Template>("Popups")) {
    const std::string name = path.substr(path.find('/') + 1);
    if (!Sight::Named(name).empty()) open.push_back(name);
  }
  return open;
}

void Manor::PrepareStore() { MyDB::CheckFirstRun(); }

void Manor::SetLanguage(const std::string& code) { Terms::SetLanguage(code); }

std::optional<Vec2> Manor::PointOf(Square) { return std::nullopt; }
