#include "game/liveops/secrethat/SecretHat.h"

#include <charconv>

#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"

bool SecretHat::HasFreePlay() { return GetSecretHatEventTime().Date() < Clock::Local().Date(); }

DateTime SecretHat::GetSecretHatEventTime() {
  const std::string text = SPrefs::GetString(PickPlateTime);
  int64_t ticks = 0;
  std::from_chars(text.data(), text.data() + text.size(), ticks);
  return ticks != 0 ? DateTime::FromTicks(ticks) : Clock::Local().Date().AddDays(-1);
}

void SecretHat::UseFreePlay() {
  SPrefs::SetString(PickPlateTime, Concat(Clock::Local().Date().Ticks()));
  SPrefs::Save();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Secret_Hat);
}

TimeSpan SecretHat::TimeToNextDay() { return Clock::Local().Date().AddDays(1).ToUtc() - Clock::Utc(); }

SecretHatData& SecretHatData::Instance() {
  static SecretHatData data;
  return data;
}
