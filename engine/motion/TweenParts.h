#pragma once

#include "engine/motion/TweenState.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

// Finds the object or component that a tween changes, and starts the tween. Private to this folder.

// Returns the target if it is an object, or else the object of a component. Null for a service.
inline GameObject* ObjectOf(Handle target) {
  if (const auto* const component = dynamic_cast<Component*>(target.Get())) return &component->Object();
  return dynamic_cast<GameObject*>(target.Get());
}

// Returns the `Part` that a tween changes: the target itself, its object, or a component of that object. Reports a
// fault if there is none and the target hasn't been destroyed.
template <class Part>
Part* PartOf(Handle target) {
  Part* part = dynamic_cast<Part*>(target.Get());
  if (GameObject* const object = part ? nullptr : ObjectOf(target)) {
    if constexpr (std::is_same_v<Part, GameObject>) {
      part = object;
    } else {
      part = object->Get<Part>();
    }
  }
  if (target && !part) Fault::Report(Concat(NameOf(target.Get()), " has no ", TypeName<Part>(), " to be tweened"));
  return part;
}

// Starts a tween that changes a value of the target's `Part`. `get` and `set` are methods of that class, or functions
// with the part as their first argument. `adjust` can change the motion before the tween starts.
template <class Part, class Get, class Set>
Tween TweenPart(Handle target, Get get, Set set, TweenValue to, float seconds,
                const std::function<void(TweenMotion&)>& adjust = {}) {
  Part* const part = PartOf<Part>(target);
  TweenMotion motion([part, get] { return std::invoke(get, *part); },
                     [part, set](auto value) { std::invoke(set, *part, value); }, to);
  if (adjust) adjust(motion);
  // The tween can use the plain pointer `part`, because it ends with its owner. The owner is the part itself or, if the
  // part is an object, perhaps a component of that object.
  const bool isObject = std::is_same_v<Part, GameObject>;
  const Handle owner = isObject && part ? target : Handle(part);
  return TweenState::Start(owner, seconds, std::move(motion), owner == target ? Handle(ObjectOf(target)) : target);
}

// Starts a tween of one number in a vector, for example only of the x.
template <class Part, class V>
Tween TweenAxis(Handle target, V (Part::*get)() const, void (Part::*set)(V), int axis, float to, float seconds) {
  const auto setAxis = [=](Part& part, float value) {
    V all = (part.*get)();
    all[axis] = value;
    (part.*set)(all);
  };
  return TweenPart<Part>(target, [=](const Part& part) { return (part.*get)()[axis]; }, setAxis, to, seconds);
}

// Returns an `adjust` for TweenPart that makes the target jump in arcs.
std::function<void(TweenMotion&)> Arcs(float height, int count);
