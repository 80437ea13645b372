#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// The keys "shown" and "hidden" of a template: calls that are made when the object is activated and deactivated.
// "hidden" isn't called when the object is destroyed.
class ShowCalls final : public Component {
 public:
  static void Describe(Description<ShowCalls>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  Calls<> OnShown;
  Calls<> OnHidden;
};
