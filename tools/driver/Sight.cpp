#include "tools/driver/Sight.h"

#include <algorithm>
#include <unordered_set>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Drawable.h"
#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/input/LastTap.h"
#include "engine/input/PointerTarget.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

namespace Sight {
namespace {

constexpr float kFaintest = 0.02f;
constexpr int kNamesInShortPath = 3;
// Where to try to press a box, as shares of its size. The middle comes first.
constexpr Vec2 kTries[] = {{0.5f, 0.5f},  {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f},
                           {0.5f, 0.75f}, {0.1f, 0.1f},  {0.9f, 0.9f}};

std::string_view PlainName(const GameObject& object) {
  constexpr std::string_view kClone = "(Clone)";
  const std::string_view name = object.Name();
  return name.ends_with(kClone) ? name.substr(0, name.size() - kClone.size()) : name;
}

std::vector<DrawOrder::Shown> Shown() {
  std::vector<DrawOrder::Shown> shown = DrawOrder::Visible();
  std::erase_if(shown, [](const DrawOrder::Shown& one) { return one.alpha < kFaintest; });
  return shown;
}

// Returns all objects that draw something or take touches, and their parents, front to back.
std::vector<GameObject*> PresentObjects() {
  std::vector<GameObject*> objects;
  std::unordered_set<const GameObject*> seen;
  const auto add = [&](GameObject* object) {
    for (; object && seen.insert(object).second; object = object->Parent()) objects.push_back(object);
  };
  for (const DrawOrder::Shown& shown : Shown()) add(&shown.drawable->Object());
  for (Component* const component : Scenes::FindAll<Component>()) {
    GameObject& object = component->Object();
    if (dynamic_cast<PointerTarget*>(component) && BoxOf(object) && DrawOrder::InheritedBy(object).alpha >= kFaintest)
      add(&object);
  }
  DrawOrder::SortFrontToBack(objects);
  return objects;
}

bool HasActive(std::span<const std::unique_ptr<GameObject>> objects, std::string_view nameOrPath) {
  return std::ranges::any_of(objects, [&](const std::unique_ptr<GameObject>& object) {
    return object->IsActiveInTree() && (IsCalled(*object, nameOrPath) || HasActive(object->ChildList(), nameOrPath));
  });
}

std::string TextOn(const GameObject& object) {
  for (const Text* const text : object.GetBelow<Text>()) {
    if (!text->Shown().empty()) return text->Shown();
  }
  return {};
}

Box ScreenBox() { return {{}, {float(Device::Current().width), float(Device::Current().height)}}; }

std::optional<Box> WorldBoxOf(const GameObject& object) {
  if (const Rect* const rect = object.Get<Rect>()) return rect->WorldBox();
  if (const HitArea* const area = object.Get<HitArea>()) return area->WorldBox();
  if (const Drawable* const drawable = object.GetFirstBelow<Drawable>()) return drawable->Bounds();
  return std::nullopt;
}

}  // namespace

std::vector<Widget> Widgets() {
  std::vector<Widget> widgets;
  for (GameObject* const object : PresentObjects()) {
    const std::optional<Box> box = BoxOf(*object);
    if (!box || !object->Get<Rect>()) continue;
    if (const auto* const target = dynamic_cast<Component*>(object->Get<PointerTarget>())) {
      widgets.push_back(
          {object, std::string(target->Type().name), TextOn(*object), *box, ReachOf(*object).point.has_value()});
    } else if (const Drawable* const drawable = object->Get<Drawable>()) {
      widgets.push_back(
          {object, std::string(drawable->Type().name), object->Get<Text>() ? TextOn(*object) : "", *box, false});
    }
  }
  return widgets;
}

std::vector<std::string> Texts() {
  std::vector<std::string> texts;
  for (const DrawOrder::Shown& shown : Shown()) {
    const auto* const text = dynamic_cast<Text*>(shown.drawable);
    if (text && !text->Shown().empty()) texts.push_back(text->Shown());
  }
  return texts;
}

std::string AsRead(std::string_view text) { return Strings::Replace(text, "\u00a0", " "); }

bool IsCalled(const GameObject& object, std::string_view nameOrPath) {
  const size_t slash = nameOrPath.rfind('/');
  const std::string_view last = nameOrPath.substr(slash + 1);
  if (object.Name() != last && PlainName(object) != last) return false;
  if (slash == nameOrPath.npos) return true;
  for (const GameObject* above = object.Parent(); above; above = above->Parent()) {
    if (IsCalled(*above, nameOrPath.substr(0, slash))) return true;
  }
  return false;
}

std::vector<GameObject*> Named(std::string_view nameOrPath) {
  // Compare the names first. Callers that wait for an object ask in every frame, and it takes far longer to find out
  // what is visible.
  const auto mayShow = [&](const std::unique_ptr<Scene>& scene) { return HasActive(scene->Roots(), nameOrPath); };
  if (std::ranges::none_of(Scenes::All(), mayShow)) return {};
  std::vector<GameObject*> objects = PresentObjects();
  std::erase_if(objects, [&](const GameObject* object) { return !IsCalled(*object, nameOrPath); });
  return objects;
}

std::vector<GameObject*> Labelled(std::string_view text) {
  const std::string read = AsRead(text);
  std::vector<GameObject*> objects;
  for (const DrawOrder::Shown& shown : Shown()) {
    const auto* const label = dynamic_cast<Text*>(shown.drawable);
    if (label && AsRead(label->Shown()) == read) objects.push_back(&label->Object());
  }
  return objects;
}

std::optional<Box> BoxOf(const GameObject& object) {
  const Camera* const camera = DrawOrder::CameraOf(object);
  const std::optional<Box> world = WorldBoxOf(object);
  if (!camera || !world) return std::nullopt;
  const Box cropped = world->CutTo(DrawOrder::InheritedBy(object).crop.value_or(*world));
  const Box box = Box{camera->WorldToScreen(cropped.min), camera->WorldToScreen(cropped.max)}.CutTo(ScreenBox());
  return cropped.IsEmpty() || box.IsEmpty() ? std::nullopt : std::optional(box);
}

Reach ReachOf(GameObject& object) {
  const std::optional<Box> box = BoxOf(object);
  if (!box) return {.obstacle = "it is not on the screen"};
  const auto* const own = dynamic_cast<Component*>(object.GetAbove<PointerTarget>());
  if (own && !Input::IsInteractable(own->Object())) return {.obstacle = "it is switched off"};

  std::string obstacle;
  for (const Vec2 share : kTries) {
    const Vec2 point = box->min + box->Size() * share;
    const Hit hit = Input::HitAt(point);
    const bool meets = hit.target && (hit.target->IsBelow(object) || (own && hit.target == &own->Object()));
    if (meets && hit.isWidget && Input::IsBlocked()) return {.obstacle = "input is blocked"};
    if (meets && LastTap::ShouldIgnorePress(hit, point)) return {.obstacle = "a finger has just tapped there"};
    if (meets) return {.point = point};
    if (!obstacle.empty()) continue;
    const bool isPartOfIt = hit && (hit.object->IsBelow(object) || object.IsBelow(*hit.object));
    obstacle = !hit || isPartOfIt ? "it takes no touches" : ShortPath(*hit.object) + " lies over it";
  }
  return {.obstacle = obstacle};
}

std::string ShortPath(const GameObject& object) {
  std::string path(PlainName(object));
  const GameObject* above = object.Parent();
  for (int i = 1; i < kNamesInShortPath && above; ++i, above = above->Parent())
    path = Concat(PlainName(*above), "/", path);
  return path;
}

}  // namespace Sight
