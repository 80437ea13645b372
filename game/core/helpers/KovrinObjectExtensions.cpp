/*
 * Changes single coordinates, layers and timing of scene objects through short free functions. The
 * setters read the current position and write it back with one coordinate replaced. The functions
 * for layers and bounds also cover the objects below the given one.
 */
#include "game/core/helpers/KovrinObjectExtensions.h"

#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Rect.h"
#include "game/core/helpers/WaitForFrame.h"

namespace KovrinExtensionsMethods {

float GetPositionY(const GameObject& object) { return object.Position().y; }
void SetPositionX(GameObject& object, float x) { object.SetPosition({x, object.Position().y, object.Position().z}); }
void SetPositionY(GameObject& object, float y) { object.SetPosition({object.Position().x, y, object.Position().z}); }
void SetLocalPositionZ(GameObject& object, float z) { object.SetLocalPosition({object.LocalPosition().XY(), z}); }
void SetAnchoredPositionX(Rect& rect, float x) { rect.SetAnchoredPosition({x, rect.AnchoredPosition().y}); }
void SetAnchoredPositionY(Rect& rect, float y) { rect.SetAnchoredPosition({rect.AnchoredPosition().x, y}); }

std::string GetHierarchyPath(const GameObject& object) {
  std::string path = object.Path();
  Log::Info(object.Name(), " ==>  GetHierarchyPath:: ", path);
  return path;
}

void SetLayerRecursively(GameObject& object, int layer) {
  object.SetChannel(layer);
  for (const auto& child : object.ChildList()) SetLayerRecursively(*child, layer);
}

Box GetMaxBoundsByCollider(const GameObject& object) {
  // Starts as a box without extent at the object's position, which is also the result if there are
  // no hit areas.
  Box bounds = Box::Around(object.Position().XY(), {});
  for (const HitArea* const area : object.GetBelow<HitArea>()) {
    const Box box = area->WorldBox();
    // Adding two opposite corners is enough to make an axis-aligned box contain the other one.
    bounds = bounds.Including(box.min).Including(box.max);
  }
  return bounds;
}

Running CallAfterNFrame(Component& host, int frames, Callback<> callback) {
  return host.Run(CallAfterNFrame(frames, std::move(callback)));
}

// The callback is taken by value because the routine keeps it until the frames have passed. A
// count of 0 or -3 becomes 1.
Routine CallAfterNFrame(int frames, Callback<> callback) {
  co_await WaitForFrame(std::max(frames, 1));
  callback();
}

}  // namespace KovrinExtensionsMethods
