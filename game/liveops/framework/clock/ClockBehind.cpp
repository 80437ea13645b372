/*
 * Notices when the clock is behind the last noted server time and measures the leap once it is
 * right again. Begin stores when the lag started, NoteTime keeps moving the latest moment seen
 * during it, and a later Begin turns both into a ClockLeap. The moments stay stored until End
 * deletes them, so Begin can return the leap again before that.
 */
#include "game/liveops/framework/clock/ClockBehind.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"

namespace {

constexpr char kServerTimeKey[] = "ServerTimeKnown";
constexpr char kSinceKey[] = "ClockBehindSince";
constexpr char kUntilKey[] = "ClockBehindUntil";

}  // namespace

// Empty if no server time was ever noted, which callers treat like a clock that isn't behind.
std::optional<bool> ClockBehind::IsBehind(DateTime now) {
  const std::optional<DateTime> known = GlobalTimerScript::StoredMoment(kServerTimeKey);
  return known ? std::optional(now < *known - ServerTimeCheckController::kMaxClockDifference) : std::nullopt;
}

std::optional<ClockLeap> ClockBehind::Begin(DateTime now) {
  const std::optional<DateTime> since = GlobalTimerScript::StoredMoment(kSinceKey);
  if (IsBehind(now) == true) {
    // Keeps the earliest start: a later Begin replaces it only if the clock has gone back even
    // further.
    if (!since || now < *since) GlobalTimerScript::SetTimer(kSinceKey, now);
    return std::nullopt;
  }
  const std::optional<DateTime> until = GlobalTimerScript::StoredMoment(kUntilKey);
  // With a last moment of 10:00 and a present time of 15:00, the leap is 5 hours. If NoteTime
  // stored no moment, there is no leap.
  return since && until ? std::optional(ClockLeap{*since, *until, now - *until}) : std::nullopt;
}

std::optional<DateTime> ClockBehind::Since() {
  return ServerClockPort::leapBefore ? std::nullopt : GlobalTimerScript::StoredMoment(kSinceKey);
}

void ClockBehind::NoteTime(DateTime now) {
  if (Since()) GlobalTimerScript::SetTimer(kUntilKey, now);
}

void ClockBehind::NoteServerTime(DateTime now) { GlobalTimerScript::SetTimer(kServerTimeKey, now); }

void ClockBehind::AtKnownTime(const std::function<void()>& run) {
  const DateTime now = GameUtilities::Now();
  if (IsBehind(now) != true) return run();
  // The stored moment must exist here, since IsBehind is true only with one. If it is 12:00 and
  // now is 09:00, the clock skips 3 hours ahead for the call and the same 3 hours back afterwards.
  const TimeSpan behind = *GlobalTimerScript::StoredMoment(kServerTimeKey) - now;
  ServerTimeCheckController::instance->Skip(behind);
  run();
  ServerTimeCheckController::instance->Skip(-behind);
}

void ClockBehind::End() {
  SPrefs::DeleteKey(kSinceKey);
  SPrefs::DeleteKey(kUntilKey);
}
