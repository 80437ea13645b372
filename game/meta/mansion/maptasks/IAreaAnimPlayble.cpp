/*
 * Binds the field names TaskID and Playable to the members of AreaTasks.
 */
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"

#include "engine/objects/GameObject.h"

void AreaTasks::Describe(Description<AreaTasks>& type) {
  type.Field("TaskID", &AreaTasks::TaskID).Field("Playable", &AreaTasks::Playable);
}
