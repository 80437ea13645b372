#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Calls functions after a delay in real seconds. For objects that can't run routines themselves. Lives as long as the
// process.
class RoutineHandler final : public Component {
 public:
  static inline Ref<RoutineHandler> Instance;

  void WaitAndCallAction(float waitsecond, Callback<> action);
  // Calls `action` after the delay. To cancel that, stop the returned handle.
  Running GetWaitAndCallAction(float waitsecond, Callback<> action);
  Routine WaitAndCallActionRoutine(float waitsecond, Callback<> action);

  void OnCreated() override;
  // Ends the reports of errors, because errors don't matter while the game quits.
  void OnQuit() override;
};
