#pragma once

#include "game/meta/makeover/interactions/calls/TimedCalls.h"

// Makes the calls in `EventToTriggerOnEnable` when it is enabled, and those in `EventToTriggerOnTimeUp` after `Time`
// seconds.
class TriggerSceneEventByTime final : public TimedCalls {
 public:
  static void Describe(Description<TriggerSceneEventByTime>& type);

  void OnEnabled() override;

 private:
  Calls<> EventToTriggerOnEnable;
};
