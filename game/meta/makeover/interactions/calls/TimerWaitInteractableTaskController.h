#pragma once

#include "engine/objects/Component.h"

// Shows the ticking clock for some time, and then switches its object off.
class TimerWaitInteractableTaskController final : public Component {
 public:
  static void Describe(Description<TimerWaitInteractableTaskController>& type);

  void StartTimerWait();

 private:
  float TimerTime = 0;
};
