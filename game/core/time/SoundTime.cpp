/*
 * Limits how far ahead a moment may lie, once the server's time has confirmed the game's clock.
 * Near does the calculation; the BringNear functions also store its result, and only if it differs
 * from the moment they were given.
 */
#include "game/core/time/SoundTime.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/ports/ServerClockPort.h"

bool SoundTime::IsConfirmed() {
  if (InternetChecker::IsInternetOff()) return false;
  ServerClockPort& clock = ServerClockPort::Get();
  if (!clock.IsServerTimeFetchSuccess()) clock.FetchServerTime();
  return clock.IsServerTimeFetchSuccess() && (clock.CloudTime() - GameUtilities::Now()).Abs() < kMostDrift;
}

DateTime SoundTime::Near(DateTime moment, TimeSpan most) {
  const DateTime latest = GameUtilities::Now() + most;
  // With `most` at 8 hours, a moment is changed only beyond 8 hours plus kMostDrift.
  return moment > latest + kMostDrift && IsConfirmed() ? latest : moment;
}

DateTime SoundTime::BringNear(std::string_view key, DateTime moment, TimeSpan most) {
  const DateTime near = Near(moment, most);
  if (near != moment) GlobalTimerScript::SetTimer(key, near);
  return near;
}

void SoundTime::BringNear(std::string_view key, TimeSpan most) {
  if (const std::optional<DateTime> stored = GlobalTimerScript::StoredMoment(key)) BringNear(key, *stored, most);
}
