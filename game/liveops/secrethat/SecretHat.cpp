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

// The day of a free run without a pick so far. Should the game end, that run begins anew.
constexpr char kUncommittedRun[] = "SecretHatUntouchedRun";

DateTime LocalNow() { return GameUtilities::Now().ToLocal(); }

}  // namespace

std::string SecretHat::Today() { return Concat(LocalNow().Date().Ticks()); }

bool SecretHat::HasFreePlay() {
  if (SPrefs::GetString(kUncommittedRun) == Today()) return true;
  // Under a clock that was ahead, or further east. It counts as today's, or the next ones would wait for that day.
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
  // What it brings is played for, so that nothing is taken back.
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
