#include "game/shell/helpers/ClosedByPhone.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"

namespace {

// The moment from which on it was the phone.
constexpr char kFromKey[] = "ClosedByPhoneFrom";
constexpr int kMinutes = 5;
constexpr TimeSpan kOneMoment = TimeSpan::FromSeconds(2);

}  // namespace

void ClosedByPhone::OnPause(bool paused) {
  paused ? GlobalTimerScript::SetTimer(kFromKey, kMinutes) : SPrefs::DeleteKey(kFromKey);
}

void ClosedByPhone::OnQuit() {
  const auto from = GlobalTimerScript::StoredMoment(kFromKey);
  if (from && *from - GameUtilities::Now() > TimeSpan::FromMinutes(kMinutes) - kOneMoment) SPrefs::DeleteKey(kFromKey);
}

bool ClosedByPhone::IsNoted() { return SPrefs::HasKey(kFromKey); }

bool ClosedByPhone::Take() {
  const bool wasPhone = IsNoted() && GlobalTimerScript::GetTimer(kFromKey).finished;
  SPrefs::DeleteKey(kFromKey);
  return wasPhone;
}
