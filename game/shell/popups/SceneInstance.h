#pragma once

#include "engine/objects/Scenes.h"

// For a component that every scene has once. While the scene changes, the old and the new component exist at the same
// time. `instance` stays the old one until its scene is unloaded, and then becomes `candidate`.
template <class T>
void ClaimWhenFree(Ref<T>& instance, T* candidate) {
  const auto claim = [&instance, candidate] {
    if (!instance) instance = candidate;
  };
  claim();
  Scenes::OnUnloaded.Add(candidate, claim);
}
