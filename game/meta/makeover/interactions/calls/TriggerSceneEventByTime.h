#pragma once

#include "game/meta/makeover/interactions/calls/TimedCalls.h"

// Makes some calls when it is enabled, and others after a delay.
class TriggerSceneEventByTime final : public TimedCalls {
 public:
  static void Describe(Description<TriggerSceneEventByTime>& type);

  void OnEnabled() override;

 private:
  Calls<> EventToTriggerOnEnable;
};
