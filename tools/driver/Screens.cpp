#include "tools/driver/Screens.h"

#include <map>

namespace {

std::map<std::string, std::function<void(Game&)>>& Added() {
  static std::map<std::string, std::function<void(Game&)>> added;
  return added;
}

}  // namespace

bool Screens::Add(std::string name, std::function<void(Game&)> reach) {
  return Added().emplace(std::move(name), std::move(reach)).second;
}

std::vector<Screens::State> Screens::All() {
  auto all = Added();
  std::error_code missing;
  for (const auto& file :
       std::filesystem::directory_iterator(Setup::ProjectFolder() / "content/templates/Popups", missing)) {
    const std::string name = file.path().stem();
    const bool isPopup = file.path().extension() == ".json" && name != "BackgroundBlocker";
    if (isPopup) all.emplace(name, [name](Game& game) { game.Open(name); });
  }
  std::vector<State> states;
  for (auto& [name, reach] : all) states.push_back({name, std::move(reach)});
  return states;
}

void Screens::Show(Game& game, const State& state) {
  state.reach(game);
  game.UntilQuiet();
}
