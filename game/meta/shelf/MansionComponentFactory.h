#pragma once

#include "engine/objects/Template.h"

// Makes components of one type from templates; the container of the scene that they are made in fills them.
template <class T>
class MansionComponentFactory final : public Tracked {
 public:
  T* Create(const Template& source, GameObject* parent = nullptr) const { return source.Spawn<T>(parent); }
};
