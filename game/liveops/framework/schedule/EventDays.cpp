#include "game/liveops/framework/schedule/EventDays.h"

#include "game/core/helpers/GameUtilities.h"

DateTime EventDays::MidnightIn(int days) { return GameUtilities::Now().Date().AddDays(days); }

DateTime EventDays::StartOfLatest(Weekday day) {
  return MidnightIn(-DaysBetween(day, GameUtilities::Now().DayOfWeek()));
}
