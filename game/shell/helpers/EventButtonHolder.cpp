/*
 * Counts an event as unlocked while its unlocked button is active, including everything above it
 * in the tree. Without a button, it is locked.
 */
#include "game/shell/helpers/EventButtonHolder.h"

#include "engine/objects/GameObject.h"

REGISTER(EventButtonHolder);

void EventButtonHolder::Describe(Description<EventButtonHolder>& type) {
  type.Field("parentObject", &EventButtonHolder::parentObject)
      .Field("unlockedButton", &EventButtonHolder::unlockedButton);
}

bool EventButtonHolder::IsUnlocked() const { return unlockedButton && unlockedButton->IsActiveInTree(); }
