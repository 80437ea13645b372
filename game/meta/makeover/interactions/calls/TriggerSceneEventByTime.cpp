/*
 * Starts the inherited wait when it is enabled, and describes the inherited `timeUp` under its own
 * field name.
 */
#include "game/meta/makeover/interactions/calls/TriggerSceneEventByTime.h"

REGISTER(TriggerSceneEventByTime);

void TriggerSceneEventByTime::Describe(Description<TriggerSceneEventByTime>& type) {
  type.Base<TimedCalls>()
      .Field("EventToTriggerOnTimeUp", &TriggerSceneEventByTime::timeUp)
      .Field("EventToTriggerOnEnable", &TriggerSceneEventByTime::EventToTriggerOnEnable);
}

void TriggerSceneEventByTime::OnEnabled() {
  // This comes first because Execute may raise `timeUp` at once.
  EventToTriggerOnEnable.Raise();
  Execute();
}
