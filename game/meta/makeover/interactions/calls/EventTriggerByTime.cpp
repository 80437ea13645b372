/*
 * Registers the component and exposes the inherited `timeUp` calls as `EventToTrigger`.
 */
#include "game/meta/makeover/interactions/calls/EventTriggerByTime.h"

REGISTER(EventTriggerByTime);

void EventTriggerByTime::Describe(Description<EventTriggerByTime>& type) {
  type.Base<TimedCalls>().Field("EventToTrigger", &EventTriggerByTime::timeUp);
}
