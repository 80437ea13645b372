/*
 * Loads the task types while assets are preloaded, so initialization only has to report that the
 * manager is ready.
 */
#include "game/meta/quests/engine/MyskTypeService.h"

#include "game/meta/quests/engine/Lookup.h"

Routine MyskTypeService::PreloadAssets() {
  taskTypes = Lookup::Collection<TaskTypeList>("TaskTypes");
  return WaitForAssets();
}

Routine MyskTypeService::InitializeManager() {
  SetManagerReady();
  co_return;
}
