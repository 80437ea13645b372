#include "game/core/time/LastSeen.h"

#include <algorithm>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/time/GlobalTimerScript.h"

namespace {

bool IsDayBetween(DateTime then, DateTime now) { return (now.Date() - then.Date()).Days() > 1; }

}  // namespace

void LastSeen::Note() { GlobalTimerScript::SetTimer(Key); }

DateTime LastSeen::Stored() { return GlobalTimerScript::StoredMoment(Key).value_or(DateTime()); }

bool LastSeen::WasInARow(DateTime lastLook, DateTime lastSeen) {
  const DateTime now = GameUtilities::Now();
  const DateTime last = std::max(lastLook, lastSeen).As(DateTime::Kind::Utc);
  return !IsDayBetween(lastLook, now) || !IsDayBetween(last.ToLocal(), now.ToLocal());
}
