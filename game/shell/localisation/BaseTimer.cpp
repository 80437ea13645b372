#include "game/shell/localisation/BaseTimer.h"

#include "engine/json/Format.h"
#include "game/core/time/TimeUnits.h"
#include "game/core/time/Timestamp.h"

namespace {

constexpr char TimerDaysFullTextFormat[] = "{0:00}:{1:00}:{2:00}:{3:00}";
constexpr char TimerHoursFullTextFormat[] = "{0:00}:{1:00}:{2:00}";

}  // namespace

BaseTimer::BaseTimer(Component* host, TimeSpan remaining, TimerTextStringType style)
    : targetComponent(host), timerTextStringType(style) {
  if (!host || remaining < TimeSpan::Zero()) return;
  remainingTimeSpan = remaining;
  endTime = Timestamp::GetServerDateTime() + remaining;
  StartTimerRoutine();
}

BaseTimer::~BaseTimer() { StopTimerRoutine(); }

std::string BaseTimer::GetRemainingTimeString() const {
  const TimeSpan left = remainingTimeSpan;
  switch (timerTextStringType) {
    case TimerTextStringType::DIGITAL_CLOCK_FORMAT:
      if (left.Days() > 0)
        return Format(TimerDaysFullTextFormat, left.Days(), left.Hours(), left.Minutes(), left.Seconds());
      return Format(TimerHoursFullTextFormat, left.Hours(), left.Minutes(), left.Seconds());
    case TimerTextStringType::DIGITAL_TEXT_FORMAT: return TimeUnits::Exact(left);
  }
  return {};
}

void BaseTimer::StartTimerRoutine() {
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
  const Ref<BaseTimer> self = this;
  co_await RealSeconds(1);
  while (remainingTimeSpan > TimeSpan::Zero()) {
    remainingTimeSpan = std::max(endTime - Timestamp::GetServerDateTime(), TimeSpan::Zero());
    CallTimerActions();
    if (self) CallTimerActions(GetRemainingTimeString());
    co_await RealSeconds(1);
  }
  CallTimerOverActions();
}
