/*
 * Has each task of the current area load its object with the controller's save data, all before
 * the routine's single wait.
 */
#include "game/meta/shelf/MapAreaTaskLoader.h"

#include "engine/time/Routine.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"

REGISTER(MapAreaTaskLoader);

Routine MapAreaTaskLoader::LoadArea() {
  // The controller must exist before this runs.
  const MyMapTaskController& controller = *MyMapTaskController::instance;
  for (MyMapTask* const task : controller.GetTaskOfCurrentArea()) task->LoadObjectInMap(controller.GetDataSaveSystem());
  co_await NextFrame();
}
