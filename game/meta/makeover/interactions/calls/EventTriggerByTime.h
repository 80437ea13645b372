#pragma once

#include "game/meta/makeover/interactions/calls/TimedCalls.h"

// Makes the calls in `EventToTrigger` after `Time` seconds.
class EventTriggerByTime final : public TimedCalls {
 public:
  static void Describe(Description<EventTriggerByTime>& type);
};
