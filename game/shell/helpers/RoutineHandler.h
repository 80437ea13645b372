#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Delayed calls, in real time, for objects that cannot run routines themselves. It lives as long as the process.
class RoutineHandler final : public Component {
 public:
  static inline Ref<RoutineHandler> Instance;

  void WaitAndCallAction(float waitsecond, Callback<> action);
  // Stopping the handle keeps the action from running.
  Running GetWaitAndCallAction(float waitsecond, Callback<> action);
  Routine WaitAndCallActionRoutine(float waitsecond, Callback<> action);

  void OnCreated() override;
  // What goes wrong while the game shuts down is no crash to report.
  void OnQuit() override;
};
