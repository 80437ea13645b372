#include "game/liveops/secrethat/SecretHat.h"

#include <charconv>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/shell/payouts/Payouts.h"

namespace {

constexpr char kFreeRun[] = "SecretHatRun";

// Stores the day of a free run in which the player has not lifted a hat yet. If the game ends at this point, the player
// gets the run again.
constexpr char kUncommittedRun[] = "SecretHatUntouchedRun";

DateTime LocalNow() { return GameUtilities::Now().ToLocal(); }

}  // namespace

std::string SecretHat::Today() { return Concat(LocalNow().Date().Ticks()); }

bool SecretHat::HasFreePlay() {
  if (SPrefs::GetString(kUncommittedRun) == Today()) return true;
  // The last free run seems to lie in the future. It was played while the clock was ahead, or in a time zone further
  // east. Count it as today's. Otherwise the player would get no free run until that day is over.
  if (GetSecretHatEventTime() > LocalNow().Date()) SPrefs::SetString(PickPlateTime, Today());
  return GetSecretHatEventTime().Date() < LocalNow().Date() && !Payouts::IsPaid(kFreeRun);
}

DateTime SecretHat::GetSecretHatEventTime() {
  const std::string text = SPrefs::GetString(PickPlateTime);
  int64_t ticks = 0;
  std::from_chars(text.data(), text.data() + text.size(), ticks);
  return ticks != 0 ? DateTime::FromTicks(ticks) : LocalNow().Date().AddDays(-1);
}

void SecretHat::UseFreePlay() {
  SPrefs::SetString(PickPlateTime, Today());
  const DateTime today = LocalNow().Date();
  // Notes that the free run was used. The note contains no items, so nothing is taken back if two devices have used the
  // run on the same day.
  Payouts::NoteClaimed(kFreeRun, {today.ToUtc(), today.AddDays(1).ToUtc()}, {});
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Secret_Hat);
}

void SecretHat::BeginFreeRun() {
  SPrefs::SetString(kUncommittedRun, Today());
  UseFreePlay();
}

void SecretHat::CommitFreeRun() {
  if (!SPrefs::HasKey(kUncommittedRun)) return;
  SPrefs::DeleteKey(kUncommittedRun);
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Secret_Hat);
}

TimeSpan SecretHat::TimeToFreePlay() {
  const DateTime now = GameUtilities::Now();
  const DateTime today = LocalNow().Date();
  const bool isPlayedHere = GetSecretHatEventTime().Date() >= today;
  return Payouts::DueFrom(kFreeRun, isPlayedHere ? today.AddDays(1).ToUtc() : now) - now;
}

SecretHatData& SecretHatData::Instance() {
  static SecretHatData data;
  return data;
}
