/*
 * Runs a countdown as a routine on the host component. The constructor fixes the end time on the
 * server's clock, and each step works out the remaining time from it afresh, so late steps don't
 * add up to an error.
 */
#include "game/shell/localisation/BaseTimer.h"

#include "game/core/time/DurationText.h"
#include "game/core/time/Timestamp.h"

BaseTimer::BaseTimer(Component* host, TimeSpan remaining, TimerTextStringType style)
    : targetComponent(host), timerTextStringType(style) {
  // A remaining time of exactly zero still starts the routine, which then skips its loop and
  // reports the end after one second.
  if (!host || remaining < TimeSpan::Zero()) return;
  remainingTimeSpan = remaining;
  endTime = Timestamp::GetServerDateTime() + remaining;
  StartTimerRoutine();
}

BaseTimer::~BaseTimer() { StopTimerRoutine(); }

std::string BaseTimer::GetRemainingTimeString() const {
  switch (timerTextStringType) {
    case TimerTextStringType::DIGITAL_CLOCK_FORMAT: return DurationText::Clock(remainingTimeSpan);
    case TimerTextStringType::DIGITAL_TEXT_FORMAT: return DurationText::Left(remainingTimeSpan);
  }
  return {};
}

void BaseTimer::StartTimerRoutine() {
  // Stops a routine that is still running, so that two never count down at once.
  StopTimerRoutine();
  if (targetComponent && targetComponent->IsRunning()) timerRoutine = targetComponent->Run(Steps());
}

void BaseTimer::Dispose() {
  actionToCallOnTimeUpdate.Clear();
  actionStringToCallOnTimeUpdate.Clear();
  actionToCallTimerOver.Clear();
  StopTimerRoutine();
}

Routine BaseTimer::Steps() {
  // Becomes null if a listener deletes the timer. The check before the second call then keeps the
  // routine from touching deleted members.
  const Ref<BaseTimer> self = this;
  co_await UnscaledSeconds(1);
  // With 2.5 seconds left at the start, the listeners are called at about 1.5, 0.5 and 0 seconds.
  // The end follows one second later.
  while (remainingTimeSpan > TimeSpan::Zero()) {
    remainingTimeSpan = std::max(endTime - Timestamp::GetServerDateTime(), TimeSpan::Zero());
    CallTimerActions();
    if (self) CallTimerActions(GetRemainingTimeString());
    co_await UnscaledSeconds(1);
  }
  CallTimerOverActions();
}
