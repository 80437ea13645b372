#pragma once

#include "engine/objects/Template.h"

// Creates components of one type from templates. Their injected fields come from the container of the scene in which
// they are created.
template <class T>
class MansionComponentFactory final : public Tracked {
 public:
  T* Create(const Template& source, GameObject* parent = nullptr) const { return source.Spawn<T>(parent); }
};
