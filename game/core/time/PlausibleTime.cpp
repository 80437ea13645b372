/*
 * Pulls moments that lie too far ahead back to the latest plausible one, but only while the
 * server's time vouches for the present clock. The versions with a key work through ClampFuture,
 * and write to GlobalTimerScript only if the moment has changed.
 */
#include "game/core/time/PlausibleTime.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/ports/ServerClockPort.h"

bool PlausibleTime::IsConfirmed() {
  if (InternetChecker::IsInternetOff()) return false;
  ServerClockPort& clock = ServerClockPort::Get();
  if (!clock.IsServerTimeFetchSuccess()) clock.FetchServerTime();
  return clock.IsServerTimeFetchSuccess() && (clock.CloudTime() - GameUtilities::Now()).Abs() < kMaxDrift;
}

DateTime PlausibleTime::ClampFuture(DateTime moment, TimeSpan most) {
  const DateTime latest = GameUtilities::Now() + most;
  // The comparison stands first, so a plausible moment never causes a request to the server.
  return moment > latest + kMaxDrift && IsConfirmed() ? latest : moment;
}

DateTime PlausibleTime::ClampStored(std::string_view key, DateTime moment, TimeSpan most) {
  const DateTime clamped = ClampFuture(moment, most);
  if (clamped != moment) GlobalTimerScript::SetTimer(key, clamped);
  return clamped;
}

void PlausibleTime::ClampStored(std::string_view key, TimeSpan most) {
  if (const std::optional<DateTime> stored = GlobalTimerScript::StoredMoment(key)) ClampStored(key, *stored, most);
}
