#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"

// Finds the PointerTargets that hear a touch. Private to this folder.
namespace Targets {

// Returns all widgets that take touches at this point, even if others cover them.
std::vector<Ref<GameObject>> WidgetsAt(Vec2 screenPoint);

// Calls `visit` for the PointerTargets of an active object until it returns true. Returns whether it did. On a widget,
// leaves out disabled components.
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

// Returns the first object, from `from` upwards, with a PointerTarget for which `visit` returns true. Null if there is
// none.
template <class F>
GameObject* First(GameObject* from, bool isWidget, const F& visit) {
  for (GameObject* object = from; object && object->IsAlive(); object = object->Parent()) {
    if (Any(object, isWidget, [&](PointerTarget& target) { return visit(*object, target); })) return object;
  }
  return nullptr;
}

}  // namespace Targets
