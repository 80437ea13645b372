/*
 * Describes both events by name and raises OnDisableEvent when the component is disabled; the
 * header raises OnEnableEvent.
 */
#include "game/shell/widgets/ObjectEnableEvent.h"

REGISTER(ObjectEnableEvent);

void ObjectEnableEvent::Describe(Description<ObjectEnableEvent>& type) {
  type.Field("OnEnableEvent", &ObjectEnableEvent::OnEnableEvent)
      .Field("OnDisableEvent", &ObjectEnableEvent::OnDisableEvent);
}

void ObjectEnableEvent::OnDisabled() { OnDisableEvent.Raise(); }
