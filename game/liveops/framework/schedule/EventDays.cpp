#include "game/liveops/framework/schedule/EventDays.h"

#include "game/core/helpers/GameUtilities.h"

DateTime EventDays::MidnightIn(int days) {
  const DateTime now = GameUtilities::Now();
  return now.AddDays(days) - TimeSpan(now.Hour(), now.Minute(), now.Second());
}

DateTime EventDays::StartOfLatest(Weekday day) { return MidnightIn(-FromTo(day, GameUtilities::Now().DayOfWeek())); }
