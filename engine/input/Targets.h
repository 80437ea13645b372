#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"

// Who hears a touch; for the sources of this folder.
namespace Targets {

// All widgets that take touches at a point of the screen, also behind others.
std::vector<Ref<GameObject>> WidgetsAt(Vec2 screenPoint);

// Calls `visit` with each PointerTarget of an active object until it says yes. On a widget the disabled ones are left
// out.
template <class F>
bool Any(const GameObject* object, bool isWidget, const F& visit) {
  if (!object) return false;
  for (size_t i = 0; object->IsActiveInTree() && i < object->Components().size(); ++i) {
    Component& component = *object->Components()[i];
    auto* const target = dynamic_cast<PointerTarget*>(&component);
    if (!target || (isWidget && !component.IsEnabled())) continue;
    bool yes = false;
    Fault::Guard(component.Type().name, "touch", [&] { yes = visit(*target); });
    if (yes) return true;
  }
  return false;
}

// The first object at or above `from` for which that holds.
template <class F>
GameObject* First(GameObject* from, bool isWidget, const F& visit) {
  for (GameObject* object = from; object && object->IsAlive(); object = object->Parent()) {
    if (Any(object, isWidget, [&](PointerTarget& target) { return visit(*object, target); })) return object;
  }
  return nullptr;
}

}  // namespace Targets
