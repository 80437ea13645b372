/*
 * Times a large popup from the call that shows it to the end of the next frame, for the first
 * opening and for the best of 20 later ones. The popup's template is handed to the Bench as a
 * file, and its stage runs for 30 frames beforehand, so that the start of the scene isn't counted.
 * Both figures share one note, with the number of visible elements after the last opening.
 */
#include "engine/draw/DrawOrder.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/app/Launch.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kRounds = 20;
constexpr int kFramesToClose = 20;
constexpr int kFramesToStart = 30;

constexpr const char* kPopup = R"({ "from": "popup/large", "title": "Rewards", "components": { "GamePopup": {} },
  "content": [ { "repeat": 4, "from": "row/switch", "icon": "icon/bell", "label": "Reward number {i}" } ],
  "buttons": [ { "from": "button/berry", "label": "Later" }, { "from": "button/main", "label": "Claim" } ],
  "children": [ { "name": "content", "column": 8 } ] })";

}  // namespace

Figures MeasurePopup() {
  Bench bench(Setup::Drawing::Off, {{"templates/Popups/Bench.json", kPopup}}, Launch::GameSetup().installer);
  Scenes::LoadNow("PopupStage");
  for (int frame = 0; frame < kFramesToStart; ++frame) bench.Step();
  size_t shown = 0;
  // Opens the popup and runs one frame. This starts all components, lays them out and sorts them for drawing, but draws
  // nothing.
  const auto show = [&] {
    PopupManager::Instance->Show("Bench");
    bench.Step();
    shown = DrawOrder::Visible().size();
  };
  const double first = Cost(show);
  // Closing the popup and waiting 20 frames happen outside Cost, so only the new opening is timed.
  const double again = BestOf(kRounds, [&] {
    PopupManager::Instance->HideActivePopup();
    for (int frame = 0; frame < kFramesToClose; ++frame) bench.Step();
    return Cost(show);
  });
  const std::string note = Concat(shown, " pictures and texts");
  return {{.name = "a popup on the screen, the first time", .value = first, .limit = 50, .unit = "ms", .note = note},
          {.name = "a popup on the screen again", .value = again, .limit = 16, .unit = "ms", .note = note}};
}
