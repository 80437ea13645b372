#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class Component;

// Counts down to the end of the passes' period, once a second, by the game's clock. The `Register` functions take an
// owner and a function, like Event::Add.
class SeasonPassActiveTimer {
 public:
  // Starts the countdown. Call this again when the clock may have jumped, for example after a pause. Registered
  // functions stay. The countdown stops when `host` is deactivated.
  void StartTimerRoutine(Component& host, TimeSpan remaining);
  bool IsRunning() const { return routine.IsRunning(); }
  std::string GetRemainingTimeString() const;

  template <class O, class F>
  void RegisterTimerCall(const O& owner, F action) {
    actionToCallOnTimeUpdate.Add(owner, action);
  }
  template <class O, class F>
  void RegisterTimerOverCall(const O& owner, F action) {
    actionToCallTimerOver.Add(owner, action);
  }
  void UnRegisterTimerCall(Owner owner) { actionToCallOnTimeUpdate.RemoveAll(owner); }
  void UnRegisterTimerOverCall(Owner owner) { actionToCallTimerOver.RemoveAll(owner); }
  void CallTimerActions() const { actionToCallOnTimeUpdate.Raise(); }
  void CallTimerOverActions() const { actionToCallTimerOver.Raise(); }

  TimeSpan remainingTimeSpan;

 private:
  Routine TimerRoutine();

  DateTime end;
  Running routine;
  Event<> actionToCallOnTimeUpdate;
  Event<> actionToCallTimerOver;
};
