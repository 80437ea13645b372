/*
 * Uses one stored moment to tell whether the game ended while in the background. Pausing stores a
 * moment two minutes ahead, and returning deletes it. The next start compares what is left with
 * its own start time.
 */
#include "game/shell/helpers/ClosedByPhone.h"

#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/ports/ServerClockPort.h"

namespace {

// The moment from which on it was the phone.
constexpr char kFromKey[] = "ClosedByPhoneFrom";
constexpr int kMinutes = 2;
constexpr TimeSpan kOneMoment = TimeSpan::FromSeconds(2);

}  // namespace

void ClosedByPhone::OnPause(bool paused) {
  paused ? GlobalTimerScript::SetTimer(kFromKey, kMinutes) : SPrefs::DeleteKey(kFromKey);
}

void ClosedByPhone::OnQuit() {
  const auto from = GlobalTimerScript::StoredMoment(kFromKey);
  // More than 118 seconds left means that the pause began under 2 seconds ago. After 10 seconds,
  // 110 are left and the note stays.
  if (from && *from - GameUtilities::Now() > TimeSpan::FromMinutes(kMinutes) - kOneMoment) SPrefs::DeleteKey(kFromKey);
}

bool ClosedByPhone::IsNoted() { return SPrefs::HasKey(kFromKey); }

bool ClosedByPhone::Take() {
  const auto from = GlobalTimerScript::StoredMoment(kFromKey);
  // Deleted whatever the result, so a second call returns false.
  SPrefs::DeleteKey(kFromKey);
  // Nobody waits for it on the start screen.
  const DateTime start = GameUtilities::Now().AddSeconds(-Clock::SinceStart());
  return from && start >= *from && ServerClockPort::Get().IsClockMatching();
}
