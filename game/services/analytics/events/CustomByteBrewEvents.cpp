/*
 * Claims the shared instance on creation, so a duplicate leaves before KeepAcrossScenes.
 */
#include "game/services/analytics/events/CustomByteBrewEvents.h"

#include "engine/objects/GameObject.h"

REGISTER(CustomByteBrewEvents);

void CustomByteBrewEvents::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
}
