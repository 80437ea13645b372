#pragma once

#include "engine/objects/Component.h"

// Shows the ticking clock for `TimerTime` seconds, and then switches its own object off.
class TimerWaitInteractableTaskController final : public Component {
 public:
  static void Describe(Description<TimerWaitInteractableTaskController>& type);

  void StartTimerWait();

 private:
  float TimerTime = 0;
};
