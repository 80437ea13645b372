#include "engine/draw/DrawOrder.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Canvas.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kRounds = 100;

// A window with 60 nodes: the window itself, its title, its close button, its list, and eight rows of seven nodes.
constexpr const char* kPopup = R"({ "image": "ui/window", "size": [1100, 1000], "group": true, "children": [
  { "name": "title", "text": "Rewards", "style": "title", "size": [600, 80], "anchor": "top" },
  { "name": "close", "image": "ui/round-berry", "anchor": "top right", "components": { "Button": {} } },
  { "name": "rows", "column": 8, "stretch": [50, 70, 50, 50], "children": [
    { "repeat": 8, "name": "row{i}", "image": "ui/card", "size": [1000, 100], "children": [
      { "name": "icon", "image": "item/coin", "size": [80, 80], "at": [-430, 0] },
      { "name": "name", "text": "Reward number {i}", "style": "body", "size": [400, 60], "at": [-160, 0] },
      { "name": "bar", "image": "ui/bar", "size": [200, 44], "at": [160, 0], "children": [
        { "name": "fill", "image": "ui/bar-fill", "stretch": [6, 6, 60, 6] } ] },
      { "name": "claim", "image": "ui/button-green", "size": [200, 90], "at": [385, 0], "components": { "Button": {} },
        "children": [ { "name": "label", "text": "Claim", "style": "button/green", "stretch": [16, 8, 16, 14] } ] } ] } ] } ] })";

}  // namespace

Figures MeasureTemplate() {
  Bench bench(Setup::Drawing::Off, {{"templates/bench/popup.json", kPopup}});
  GameObject& canvas = GameObject::Create("canvas");
  canvas.Add<Canvas>();
  size_t shown = 0;
  // Creates the window and runs one frame. This starts all components, lays them out and sorts them for drawing, but
  // draws nothing: filling the pixels is the work of the graphics card.
  const auto show = [&] {
    GameObject::Spawn("bench/popup", &canvas);
    bench.Step();
    shown = DrawOrder::Visible().size();
  };
  const double best = BestOf(kRounds, [&] {
    for (GameObject* const popup : canvas.Children()) popup->Destroy();
    bench.Step();
    return Cost(show);
  });
  return {{.name = "a template of 60 nodes on the screen",
           .value = best,
           .limit = 1,
           .unit = "ms",
           .note = Concat(shown, " pictures and texts")}};
}
