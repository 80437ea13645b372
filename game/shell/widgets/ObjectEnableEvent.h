#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Raises an event when its object is switched on, and another when it is switched off. Templates connect other
// components to them.
class ObjectEnableEvent final : public Component {
 public:
  static void Describe(Description<ObjectEnableEvent>& type);

  void OnEnabled() override { OnEnableEvent.Raise(); }
  void OnDisabled() override;

  Calls<> OnEnableEvent;
  Calls<> OnDisableEvent;
};
