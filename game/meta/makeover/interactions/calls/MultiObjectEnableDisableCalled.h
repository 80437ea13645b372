#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Counts reports, and makes its calls at the one that fills `objectCount` and at each later one.
class MultiObjectEnableDisableCalled final : public Component {
 public:
  static void Describe(Description<MultiObjectEnableDisableCalled>& type);

  void EnableCalled();
  void DisableCalled();
  void OnEnabled() override { enableCount = disableCount = 0; }

 private:
  int objectCount = 0;
  int enableCount = 0;
  int disableCount = 0;
  Calls<> OnEnableEvent;
  Calls<> OnDisableEvent;
};
