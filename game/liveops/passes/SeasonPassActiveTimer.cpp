#include "game/liveops/passes/SeasonPassActiveTimer.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/time/DurationText.h"

void SeasonPassActiveTimer::StartTimerRoutine(Component& host, TimeSpan remaining) {
  routine.Stop();
  end = GameUtilities::Now() + remaining;
  remainingTimeSpan = std::max(remaining, TimeSpan());
  routine = host.Run(TimerRoutine());
  CallTimerActions();
}

Routine SeasonPassActiveTimer::TimerRoutine() {
  for (;;) {
    co_await UnscaledSeconds(1);
    if (remainingTimeSpan <= TimeSpan()) co_return CallTimerOverActions();
    remainingTimeSpan = std::max(end - GameUtilities::Now(), TimeSpan());
    CallTimerActions();
  }
}

std::string SeasonPassActiveTimer::GetRemainingTimeString() const { return DurationText::Left(remainingTimeSpan); }
