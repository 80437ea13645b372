/*
 * Lists each created component once per object id, so that one call can destroy all listed objects
 * or log their names.
 */
#include "game/core/services/MansionDDOLObjectDestroyer.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"

REGISTER(MansionDDOLObjectDestroyer);

void MansionDDOLObjectDestroyer::OnCreated() {
  if (instanceIds.empty()) instance.clear();
  if (instanceIds.insert(Object().Id()).second) instance.push_back(this);
}

void MansionDDOLObjectDestroyer::DestroyAll() {
  instanceIds.clear();
  // Empties the shared list before the loop, so a component created during a Destroy call can't
  // disturb this iteration.
  for (const Ref<MansionDDOLObjectDestroyer>& marked : std::exchange(instance, {})) {
    if (marked) marked->Object().Destroy();
  }
}

void MansionDDOLObjectDestroyer::PrintObjectList() {
  for (const Ref<MansionDDOLObjectDestroyer>& marked : instance) {
    if (marked) DebugClass::DebugErrorMessage(marked->Object().Name());
  }
}
