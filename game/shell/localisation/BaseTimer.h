#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

// "01:02:03:04" and "02:03:04"; "03d 05h", "01h 00m" and "04m 09s".
NAMED_ENUM(TimerTextStringType, DIGITAL_CLOCK_FORMAT = 0, DIGITAL_TEXT_FORMAT = 1);

// Counts down on the server clock and tells its listeners once a real second. The end comes one step after the text
// first reads zero. It stops when its host is deactivated; a listener may dispose of it or delete it.
class BaseTimer final : public Tracked {
 public:
  // Starts at once, unless there is no host or the time is negative.
  BaseTimer(Component* host, TimeSpan remaining, TimerTextStringType style = TimerTextStringType::DIGITAL_CLOCK_FORMAT);
  BaseTimer(const BaseTimer&) = delete;
  BaseTimer& operator=(const BaseTimer&) = delete;
  ~BaseTimer() override;

  // The listener takes nothing, or the time's text.
  template <class O, class F>
  void RegisterTimerCall(const O& owner, F listener) {
    if constexpr (std::is_invocable_v<F&> || std::is_invocable_v<F, const O&>) {
      actionToCallOnTimeUpdate.Add(owner, std::move(listener));
    } else {
      actionStringToCallOnTimeUpdate.Add(owner, std::move(listener));
    }
  }
  template <class F>
  void UnRegisterTimerCall(Owner owner, F method) {
    actionToCallOnTimeUpdate.Remove(owner, method);
    actionStringToCallOnTimeUpdate.Remove(owner, method);
  }
  template <class O, class F>
  void RegisterTimerOverCall(const O& owner, F listener) {
    actionToCallTimerOver.Add(owner, std::move(listener));
  }
  template <class F>
  void UnRegisterTimerOverCall(Owner owner, F method) {
    actionToCallTimerOver.Remove(owner, method);
  }

  void CallTimerActions() const { actionToCallOnTimeUpdate.Raise(); }
  void CallTimerActions(const std::string& text) const { actionStringToCallOnTimeUpdate.Raise(text); }
  void CallTimerOverActions() const { actionToCallTimerOver.Raise(); }

  // As of the last step.
  std::string GetRemainingTimeString() const;

  // The end moment stays where it is while the timer is stopped.
  void StartTimerRoutine();
  void StopTimerRoutine() { timerRoutine.Stop(); }
  void Dispose();

 private:
  Routine Steps();

  Ref<Component> targetComponent;
  Running timerRoutine;
  DateTime endTime;
  TimeSpan remainingTimeSpan;
  Event<> actionToCallOnTimeUpdate;
  Event<const std::string&> actionStringToCallOnTimeUpdate;
  Event<> actionToCallTimerOver;
  TimerTextStringType timerTextStringType;
};
