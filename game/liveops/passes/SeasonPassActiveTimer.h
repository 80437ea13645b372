#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class Component;

// The time left in the period, by the game's clock. It ends with its host.
// Listeners are written as for Event.
class SeasonPassActiveTimer {
 public:
  // Again whenever time has passed that it could not count; the listeners stay.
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
