#pragma once

#include "engine/objects/Scenes.h"

// For what every scene has one of. The next scene is made while the last one still stands, so a component that found
// the instance taken gets it when the scene of its holder has gone.
template <class T>
void ClaimWhenFree(Ref<T>& instance, T* candidate) {
  const auto claim = [&instance, candidate] {
    if (!instance) instance = candidate;
  };
  claim();
  Scenes::OnUnloaded.Add(candidate, claim);
}
