#include "engine/draw/DrawOrder.h"

#include <ranges>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"

namespace {

struct State {
  DrawList list;
  std::vector<GameObject*> wanted;
};

PerApp<State> state;

// Returns a copy, because a drawable may call Camera::All while the caller loops over the cameras, and that fills the
// original list again.
std::vector<const Camera*> CamerasFrontToBack() {
  const std::span<Camera* const> all = Camera::All();
  return {all.rbegin(), all.rend()};
}

bool IsInView(const Drawable& drawable) {
  const Box bounds = drawable.Bounds();
  const DrawList::Item item{.object = &drawable.Object(), .inherited = DrawOrder::InheritedBy(drawable.Object())};
  return std::ranges::any_of(Camera::All(), [&](const Camera* camera) {
    const Transform toScreen = camera->ToScreen();
    return item.IsDrawnBy(*camera) && toScreen.Bounds(bounds).Overlaps(item.Clip(toScreen, camera->ScreenBox()));
  });
}

}  // namespace

std::vector<DrawOrder::Shown> DrawOrder::Visible() {
  DrawList list;
  list.FillWithDrawables();
  std::vector<Shown> shown;
  for (const Camera* const camera : CamerasFrontToBack()) {
    const Transform toScreen = camera->ToScreen();
    for (const DrawList::Item& item : list.Items() | std::views::reverse) {
      if (!item.drawable || item.isShape || !item.IsDrawnBy(*camera)) continue;
      const Box wholeBox = toScreen.Bounds(item.drawable->Bounds());
      const Box box = wholeBox.CutTo(item.Clip(toScreen, camera->ScreenBox()));
      if (!box.IsEmpty())
        shown.push_back({item.drawable, camera, wholeBox, box, item.drawable->Alpha() * item.inherited.alpha});
    }
  }
  return shown;
}

void DrawOrder::SortFrontToBack(std::span<GameObject*> objects) {
  if (objects.size() < 2) return;
  state->wanted.assign(objects.begin(), objects.end());
  std::ranges::sort(state->wanted);
  state->list.FillWith(state->wanted);

  // Objects that no camera draws come behind all others, and inactive ones come last.
  std::unordered_map<const GameObject*, size_t> places;
  size_t place = 0;
  for (const DrawList::Item& item : state->list.Items()) places[item.object] = ++place;
  for (const Camera* const camera : Camera::All()) {
    for (const DrawList::Item& item : state->list.Items()) {
      if (item.IsDrawnBy(*camera)) places[item.object] = ++place;
    }
  }
  std::ranges::sort(objects, std::greater(), [&](const GameObject* object) { return places[object]; });
}

GameObject* DrawOrder::Frontmost(std::span<GameObject* const> objects) {
  std::vector<GameObject*> sorted(objects.begin(), objects.end());
  SortFrontToBack(sorted);
  return sorted.empty() ? nullptr : sorted.front();
}

Inherited DrawOrder::InheritedBy(const GameObject& object) {
  Inherited inherited = object.Parent() ? InheritedBy(*object.Parent()) : Inherited();
  for (const auto& component : object.Components()) {
    const auto* const effect = dynamic_cast<const SubtreeEffect*>(component.get());
    if (effect && component->IsEnabled()) effect->Affect(inherited);
  }
  return inherited;
}

const Camera* DrawOrder::CameraOf(const GameObject& object) {
  if (const Camera* const own = InheritedBy(object).camera) return own;
  for (const Camera* const camera : Camera::All() | std::views::reverse) {
    if (camera->HasChannel(object.Channel())) return camera;
  }
  return nullptr;
}

bool DrawOrder::IsSeen(const GameObject& object) {
  if (!object.IsActiveInTree()) return false;
  bool draws = false;
  for (const auto& component : object.Components()) {
    const auto* const drawable = dynamic_cast<const Drawable*>(component.get());
    if (drawable && drawable->IsRunning() && IsInView(*drawable)) return true;
    draws |= drawable != nullptr;
  }
  return !draws && std::ranges::any_of(object.ChildList(), [](const auto& child) { return IsSeen(*child); });
}
