// The functions of Input that find what lies at a point.

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Drawable.h"
#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/input/Targets.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchHole.h"

namespace {

// The maximum PointerTarget::TouchMargin. A widget that is further away from the finger can't be hit, and isn't checked
// any further.
constexpr float kLargestMargin = 100;
// The z at which rays begin, in front of everything in the game.
constexpr float kRayStartZ = -10'000;

// What the last search has found. Kept, so that a finger that rests on the screen needs no new memory in each frame.
struct Found {
  // Raw pointers, good only until the next search. AreaAt uses this list too and overwrites the
  // widgets in it.
  std::vector<GameObject*> objects;
  std::vector<const TouchHole*> holes;
};

PerApp<Found> found;

// Goes up from the touched object and accepts any PointerTarget. The result can be null although
// something was touched, for example a picture that only covers what is behind it.
GameObject* TargetAbove(GameObject* object, bool isWidget) {
  return Targets::First(object, isWidget, [](GameObject&, PointerTarget&) { return true; });
}

// Returns how far outside its Rect the widget takes touches. Returns nothing if it takes none.
std::optional<float> ReachOf(const GameObject& widget) {
  // Stays empty if there is no PointerTarget, which is different from a margin of 0. The largest
  // margin wins: -5 and 10 give 10. A single -5 gives -5, so the widget takes touches only well
  // inside its Rect.
  std::optional<float> reach;
  Targets::Any(&widget, true, [&](const PointerTarget& target) {
    reach = std::max(reach.value_or(-kLargestMargin), target.TouchMargin());
    // False makes Any go on to the next component, so that all margins are compared.
    return false;
  });
  if (reach) return reach;
  const Drawable* const drawable = widget.Get<Drawable>();
  // A Drawable without a PointerTarget takes touches exactly within the Rect. It then covers what
  // is behind it, and the touch goes to a target further up.
  return drawable && drawable->IsRunning() && drawable->TakesTouches() ? std::optional(0.0f) : std::nullopt;
}

// Without an inherited crop, nothing is cut off.
bool IsCropped(const GameObject& object, Vec2 worldPoint) {
  const std::optional<Box> crop = DrawOrder::InheritedBy(object).crop;
  return crop && !crop->Contains(worldPoint);
}

bool IsHit(const Rect& rect, const Camera& camera, Vec2 screenPoint) {
  const GameObject& widget = rect.Object();
  const Box box = rect.LocalBox();
  const Vec2 worldPoint = camera.ScreenToWorld(screenPoint);
  // This rough test in world space comes first, because ReachOf has to look through all
  // components. A margin above kLargestMargin would have no effect beyond this box.
  const Box near = widget.WorldTransform().Bounds(box.Grown(kLargestMargin));
  if (near.IsEmpty() || !near.Contains(worldPoint) || !camera.ScreenBox().Contains(screenPoint)) return false;
  const std::optional<float> reach = ReachOf(widget);
  // The point is brought into the widget's own space, so that a rotated widget is hit by its true
  // shape and not by the larger box around it.
  return reach && box.Grown(*reach).Contains(widget.ToLocal({worldPoint, widget.Position().z}).XY()) &&
         !IsCropped(widget, worldPoint);
}

// Walks down the tree and adds every widget under the point, parents before children, and every
// running TouchHole. An inactive object ends the walk for its whole branch.
void CollectWidgets(GameObject& object, const Camera* canvasCamera, Vec2 screenPoint) {
  if (!object.IsActiveInTree()) return;
  const Group* const group = object.Get<Group>();
  // An enabled Group that is invisible or takes no touches hides its whole branch, including any
  // TouchHole in it. A disabled Group changes nothing.
  if (group && group->IsEnabled() && (group->Alpha() <= 0 || !group->TakesTouches())) return;
  if (const Rect* const rect = object.Get<Rect>()) {
    // The camera of the outermost Canvas is handed down to the children, so a Canvas inside
    // another one isn't asked. This also saves a search upwards for each widget.
    if (const Canvas* const canvas = canvasCamera ? nullptr : object.Get<Canvas>()) canvasCamera = canvas->GetCamera();
    const Camera* const camera = canvasCamera ? canvasCamera : Canvas::CameraOf(object);
    if (camera && IsHit(*rect, *camera, screenPoint)) found->objects.push_back(&object);
  }
  // A hole may come later in the walk than the widgets it opens, so holes are only collected here
  // and applied after the walk.
  if (const TouchHole* const hole = object.Get<TouchHole>(); hole && hole->IsRunning()) found->holes.push_back(hole);
  for (const auto& child : object.ChildList()) CollectWidgets(*child, canvasCamera, screenPoint);
}

// Fills `found` anew with all widgets at the point, whether covered or not. WidgetAt then picks
// the front-most, while Targets::WidgetsAt returns them all.
void CollectWidgetsAt(Vec2 screenPoint) {
  // Finish the layout first. Otherwise OnResized could be called during the search, and change the objects.
  Layout::Run();
  found->objects.clear();
  found->holes.clear();
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) CollectWidgets(*root, nullptr, screenPoint);
  }
  // One hole that opens a widget at this point is enough to drop it, so that the touch reaches
  // what lies behind.
  std::erase_if(found->objects, [&](const GameObject* widget) {
    return std::ranges::any_of(found->holes, [&](const TouchHole* hole) { return hole->Opens(*widget, screenPoint); });
  });
}

// The draw order is worked out only if there are at least two candidates.
GameObject* FrontMostFound() {
  return found->objects.size() == 1 ? found->objects[0]
         : found->objects.empty()   ? nullptr
                                    : DrawOrder::Frontmost(found->objects);
}

Hit WidgetAt(Vec2 screenPoint) {
  CollectWidgetsAt(screenPoint);
  GameObject* const widget = FrontMostFound();
  return widget ? Hit{widget, TargetAbove(widget, true), Canvas::CameraOf(*widget), true} : Hit();
}

// Finds the front-most hit area that this one camera shows. Smaller z is nearer.
Hit AreaAt(Vec2 screenPoint, Camera& camera) {
  if (!camera.ScreenBox().Contains(screenPoint)) return {};
  const Vec2 worldPoint = camera.ScreenToWorld(screenPoint);
  std::vector<GameObject*>& nearest = found->objects;
  nearest.clear();
  for (const HitArea* const area : HitArea::All()) {
    if (!area || !area->TakesTouches() || !area->Contains(worldPoint)) continue;
    GameObject& object = area->Object();
    if (Canvas::CameraOf(object) != &camera || IsCropped(object, worldPoint)) continue;
    // Keeps only the objects at the smallest z so far. With z 3, 1 and 1, the first is added, the
    // second clears the list and takes its place, and the third joins it. The draw order then
    // decides between the last two.
    if (!nearest.empty() && object.Position().z < nearest[0]->Position().z) nearest.clear();
    if (nearest.empty() || object.Position().z == nearest[0]->Position().z) nearest.push_back(&object);
  }
  GameObject* const object = FrontMostFound();
  return object ? Hit{object, TargetAbove(object, false), &camera, false} : Hit();
}

// Returns how far the ray goes until it meets the area, or nothing if it misses. The area lies flat at its object's z.
std::optional<float> DistanceTo(const HitArea& area, const Ray& ray) {
  // Such a ray runs parallel to the area and would divide by zero below.
  if (ray.direction.z == 0) return std::nullopt;
  // Measured in lengths of `direction`. From z -10000 with direction z 1, an area at z 5 is 10005
  // away. A negative result means that the area lies behind the start of the ray.
  const float distance = (area.Object().Position().z - ray.origin.z) / ray.direction.z;
  const bool meets = distance >= 0 && area.Contains((ray.origin + ray.direction * distance).XY());
  return meets ? std::optional(distance) : std::nullopt;
}

}  // namespace

std::vector<Ref<GameObject>> Targets::WidgetsAt(Vec2 screenPoint) {
  CollectWidgetsAt(screenPoint);
  // Turns the raw pointers into Refs, because LastTap keeps the list beyond this search.
  return {found->objects.begin(), found->objects.end()};
}

Hit Input::HitAt(Vec2 screenPoint) {
  // Widgets win over hit areas, whatever their z.
  if (const Hit widget = WidgetAt(screenPoint)) return widget;
  const std::span<Camera* const> cameras = Camera::All();
  // Goes from the last camera to the first and stops at the first hit, so z is compared only
  // within one camera.
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
    if (const Hit area = AreaAt(screenPoint, **camera)) return area;
  }
  return {};
}

bool Input::IsInteractable(const GameObject& target) {
  // Decides whether disabled components are left out, as they are on widgets. An object with a
  // HitArea counts as part of the world, even if it has a Rect.
  const bool isWidget = target.Get<Rect>() && !target.Get<HitArea>();
  return Targets::Any(&target, isWidget, [](PointerTarget&) { return true; }) &&
         !Targets::Any(&target, isWidget, [](PointerTarget& one) { return !one.IsInteractable(); }) &&
         Group::AllowsInteraction(target);
}

HitArea* Input::Pick(const Ray& ray, uint32_t channels) {
  const std::vector<HitArea*> areas = PickAll(ray, channels);
  return areas.empty() ? nullptr : areas.front();
}

std::vector<HitArea*> Input::PickAll(const Ray& ray, uint32_t channels) {
  std::vector<HitArea*> areas;
  std::vector<GameObject*> order;
  for (HitArea* const area : HitArea::All()) {
    // Moves the channel's bit to the lowest place: for channel 3 and a mask of 8, 8 >> 3 & 1 is 1.
    if (!area || !(channels >> area->Object().Channel() & 1) || !DistanceTo(*area, ray)) continue;
    areas.push_back(area);
    // An object with several areas is listed once, so that its place in the draw order is clear.
    if (std::ranges::find(order, &area->Object()) == order.end()) order.push_back(&area->Object());
  }
  if (order.size() > 1) DrawOrder::SortFrontToBack(order);
  // Sorts by distance, and at equal distance by the object's place in `order`, the front one
  // first. DistanceTo has a value here, since areas that the ray misses were left out above.
  std::ranges::sort(areas, {}, [&](const HitArea* area) {
    return std::pair(*DistanceTo(*area, ray), std::ranges::find(order, &area->Object()));
  });
  return areas;
}

Ray Input::RayAt(Vec2 screenPoint, const Camera* camera) {
  if (!camera) camera = Camera::Main();
  // If there is no camera at all, the screen point itself serves as the world point. The direction
  // keeps its default, straight along z.
  return {{camera ? camera->ScreenToWorld(screenPoint) : screenPoint, kRayStartZ}};
}
