#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Tells whoever is wired that its object was switched on or off.
class ObjectEnableEvent final : public Component {
 public:
  static void Describe(Description<ObjectEnableEvent>& type);

  void OnEnabled() override { OnEnableEvent.Raise(); }
  void OnDisabled() override;

  Calls<> OnEnableEvent;
  Calls<> OnDisableEvent;
};
