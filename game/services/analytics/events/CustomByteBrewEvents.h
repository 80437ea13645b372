#pragma once

#include "engine/objects/Component.h"

// Marks the object of the analytics: the first one outlives scenes, a later one removes its object.
class CustomByteBrewEvents final : public Component {
 public:
  static inline Ref<CustomByteBrewEvents> instance;

  void OnCreated() override;
};
