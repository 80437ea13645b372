/*
 * Runs delayed calls as routines on one shared component. WaitAndCallAction goes through
 * GetWaitAndCallAction and drops the handle, so its call can't be cancelled.
 */
#include "game/shell/helpers/RoutineHandler.h"

#include "engine/objects/GameObject.h"
#include "game/ports/AnalyticsPort.h"

REGISTER(RoutineHandler);

void RoutineHandler::WaitAndCallAction(float waitsecond, Callback<> action) {
  GetWaitAndCallAction(waitsecond, std::move(action));
}

Running RoutineHandler::GetWaitAndCallAction(float waitsecond, Callback<> action) {
  return Run(WaitAndCallActionRoutine(waitsecond, std::move(action)));
}

Routine RoutineHandler::WaitAndCallActionRoutine(float waitsecond, Callback<> action) {
  co_await UnscaledSeconds(waitsecond);
  action();
}

void RoutineHandler::OnCreated() {
  // A second handler removes itself, so Instance and the routines that run on it stay valid.
  if (Instance) return Object().Destroy();
  Instance = this;
}

void RoutineHandler::OnQuit() { AnalyticsPort::Get().StopCapturingExceptions(); }
