#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Waits until several objects have reported, for example all stains that the player must wipe off. When EnableCalled or
// DisableCalled has been called `objectCount` times, the calls in `OnEnableEvent` or `OnDisableEvent` are made. Each
// further call makes them again.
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
