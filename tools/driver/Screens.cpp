/*
 * Keeps the list of screen states, and brings a game to one of them and inspects it. States arrive
 * through Add, mostly before main starts, and All joins them with one state for each popup
 * template on disk. Show has to run before Inspect, which looks at whatever is on the screen and
 * uses the state only for its name.
 */
#include "tools/driver/Screens.h"

#include <algorithm>
#include <map>

#include "tools/driver/Blemishes.h"

namespace {

std::map<std::string, std::function<void(Game&)>>& Added() {
  static std::map<std::string, std::function<void(Game&)>> added;
  return added;
}

// True for screens whose language isn't checked. Either only developers see them, or the tests write English texts into
// them.
bool IsForDevelopers(const std::string& screen) {
  constexpr const char* kStarts[] = {"DevTools",         "Device",   "Editor", "Guards", "Kit", "LevelSelectionPopup",
                                     "MansionPopupTest", "Showcase", "Toast",  "Tools"};
  return std::ranges::any_of(kStarts, [&](const char* start) { return screen.starts_with(start); });
}

}  // namespace

bool Screens::Add(std::string name, std::function<void(Game&)> reach) {
  // The first state with a name stays. A second one is dropped, and the result is false.
  return Added().emplace(std::move(name), std::move(reach)).second;
}

std::vector<Screens::State> Screens::All() {
  // A copy, so that the popups stay out of the registry and the functions can be moved out below.
  auto all = Added();
  std::error_code missing;
  for (const auto& file :
       std::filesystem::directory_iterator(Setup::ProjectFolder() / "content/templates/Popups", missing)) {
    const std::string name = file.path().stem();
    const bool isPopup = file.path().extension() == ".json" && name != "BackgroundBlocker";
    // Does nothing if the name is taken, which lets an added state replace the plain popup.
    if (isPopup) all.emplace(name, [name](Game& game) { game.Open(name); });
  }
  std::vector<State> states;
  for (auto& [name, reach] : all) states.push_back({name, std::move(reach)});
  return states;
}

void Screens::Show(Game& game, const State& state) {
  state.reach(game);
  // Wait longer than usual: in the main scene, new features introduce themselves first, one after another.
  game.UntilQuiet(30);
}

std::vector<std::string> Screens::Inspect(const State& state) {
  std::vector<std::string> found = FindBlemishes();
  if (IsForDevelopers(state.name)) return found;
  for (std::string& text : FindUntranslated()) found.push_back(std::move(text) + " is still English");
  for (std::string& text : FindUnstyledNumbers()) found.push_back(std::move(text) + " is written otherwise elsewhere");
  return found;
}
