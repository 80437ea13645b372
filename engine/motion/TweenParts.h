#pragma once

#include "engine/motion/Tweening.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

// How the kinds of tweens find what they change. Private to this folder.

// The object itself, or that of a component; none for a service.
inline GameObject* ObjectOf(Handle target) {
  if (const auto* const component = dynamic_cast<Component*>(target.Get())) return &component->Object();
  return dynamic_cast<GameObject*>(target.Get());
}

// The target itself, its object, or a component of that. A living target that has no such part is a fault.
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

// `get` and `set` are methods of the part, or functions that take it first. `adjust` may change the motion.
template <class Part, class Get, class Set>
Tween TweenPart(Handle target, Get get, Set set, TweenValue to, float seconds,
                const std::function<void(TweenMotion&)>& adjust = {}) {
  Part* const part = PartOf<Part>(target);
  TweenMotion motion([part, get] { return std::invoke(get, *part); },
                     [part, set](auto value) { std::invoke(set, *part, value); }, to);
  if (adjust) adjust(motion);
  // The pointer is good for as long as the tween runs: it ends with the part, or with a component of it.
  const bool isObject = std::is_same_v<Part, GameObject>;
  const Handle owner = isObject && part ? target : Handle(part);
  return Tweening::Start(owner, seconds, std::move(motion), owner == target ? Handle(ObjectOf(target)) : target);
}

// A tween of one axis of a vector.
template <class Part, class V>
Tween TweenAxis(Handle target, V (Part::*get)() const, void (Part::*set)(V), int axis, float to, float seconds) {
  const auto setAxis = [=](Part& part, float value) {
    V all = (part.*get)();
    all[axis] = value;
    (part.*set)(all);
  };
  return TweenPart<Part>(target, [=](const Part& part) { return (part.*get)()[axis]; }, setAxis, to, seconds);
}

// Lets a motion go in arcs above its straight way.
std::function<void(TweenMotion&)> Arcs(float height, int count);
