#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// The "shown" and "hidden" of a template: calls for when the object is switched on and off, not for its destruction.
class ShowCalls final : public Component {
 public:
  static void Describe(Description<ShowCalls>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  Calls<> OnShown;
  Calls<> OnHidden;
};
