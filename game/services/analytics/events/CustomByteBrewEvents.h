#pragma once

#include "engine/objects/Component.h"

// Keeps the object with the analytics session when the scene changes. If a second one is created, it destroys its
// object.
class CustomByteBrewEvents final : public Component {
 public:
  static inline Ref<CustomByteBrewEvents> instance;

  void OnCreated() override;
};
