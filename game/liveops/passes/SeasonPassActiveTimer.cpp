#include "game/liveops/passes/SeasonPassActiveTimer.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "game/core/time/TimeUnits.h"

void SeasonPassActiveTimer::StartTimerRoutine(Component& host, TimeSpan remaining) {
  routine.Stop();
  remainingTimeSpan = std::max(remaining, TimeSpan());
  routine = host.Run(TimerRoutine());
  CallTimerActions();
}

Routine SeasonPassActiveTimer::TimerRoutine() {
  for (;;) {
    co_await RealSeconds(1);
    if (remainingTimeSpan <= TimeSpan()) co_return CallTimerOverActions();
    remainingTimeSpan = std::max(remainingTimeSpan - TimeSpan::FromSeconds(1), TimeSpan());
    CallTimerActions();
  }
}

std::string SeasonPassActiveTimer::GetRemainingTimeString() const { return TimeUnits::Left(remainingTimeSpan); }
