#pragma once

#include "game/meta/makeover/interactions/calls/TimedCalls.h"

// Hands a call on after a delay.
class EventTriggerByTime final : public TimedCalls {
 public:
  static void Describe(Description<EventTriggerByTime>& type);
};
