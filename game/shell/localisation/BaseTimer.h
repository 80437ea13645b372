#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

// How the remaining time is written. The first format is "02:03:04", with days "01:02:03:04". The second one is "03d
// 05h", "01h 00m" or "04m 09s".
NAMED_ENUM(TimerTextStringType, DIGITAL_CLOCK_FORMAT = 0, DIGITAL_TEXT_FORMAT = 1);

// Counts down on the server's clock and calls its listeners once a second. The timer reports its end one second after
// the remaining time first was zero. It runs on the component `host`, so it stops when that component's object is
// deactivated. A listener may delete the timer.
class BaseTimer final : public Tracked {
 public:
  // Starts at once, unless `host` is null or `remaining` is negative.
  BaseTimer(Component* host, TimeSpan remaining, TimerTextStringType style = TimerTextStringType::DIGITAL_CLOCK_FORMAT);
  BaseTimer(const BaseTimer&) = delete;
  BaseTimer& operator=(const BaseTimer&) = delete;
  ~BaseTimer() override;

  // The listener takes no argument, or the remaining time as a text.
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

  // Returns the time that was left when the listeners were last called.
  std::string GetRemainingTimeString() const;

  // Call this to go on after StopTimerRoutine. The timer still ends at the same time as before.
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
