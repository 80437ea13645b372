#include "game/services/monetisation/freerewards/AddStarManager.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/services/accounts/remote/RemoteSignals.h"

REGISTER(AddStarManager);

namespace {

void StoreNextWatchAdTime(DateTime time) {
  SPrefs::SetString(AddStarManager::NextWatchAdTimeKey, time.ToText("MM/dd/yyyy HH:mm:ss"));
}

}  // namespace

void AddStarManager::Describe(Description<AddStarManager>& type) {
  type.Field("FreeWatchAdCount", &AddStarManager::FreeWatchAdCount)
      .Field("WatchAdDelayInSeconds", &AddStarManager::WatchAdDelayInSeconds)
      .Field("CanShowAdButon", &AddStarManager::CanShowAdButon);
}

DateTime AddStarManager::NextWatchAdTime() {
  return DateTime::Parse(SPrefs::GetString(NextWatchAdTimeKey)).value_or(DateTime::Min());
}

void AddStarManager::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  const auto takeRemoteValue = [this] { CanShowAdButon = RemoteAds::CanShowAdButon.value_or(CanShowAdButon); };
  RemoteSignals::OnApplied.Add(this, takeRemoteValue);
  takeRemoteValue();
  if (NextWatchAdTime() > GameUtilities::Now()) RunAlways(CoolDown());
}

void AddStarManager::OnEnabled() { GameDelegates::onStarWatchAd.AddWhileEnabled(this, &AddStarManager::IncreaseCount); }

void AddStarManager::IncreaseCount() {
  ++currentWatchAdCount;
  if (FreeWatchAdCount == 0 || currentWatchAdCount % FreeWatchAdCount != 0 || IsAdNotAvalible) return;
  StoreNextWatchAdTime(GameUtilities::Now().AddSeconds(WatchAdDelayInSeconds));
  RunAlways(CoolDown());
}

Routine AddStarManager::CoolDown() {
  IsAdNotAvalible = true;
  GameDelegates::RaiseOnStarWatchAdTimerStart();
  while (GameUtilities::Now() < NextWatchAdTime()) {
    const DateTime end = PlausibleTime::ClampFuture(NextWatchAdTime(), TimeSpan::FromSeconds(WatchAdDelayInSeconds));
    if (end != NextWatchAdTime()) StoreNextWatchAdTime(end);
    GameDelegates::RaiseOnStarWatchAdTimer(NextWatchAdTime() - GameUtilities::Now());
    co_await UnscaledSeconds(1);
  }
  IsAdNotAvalible = false;
  GameDelegates::RaiseOnStarWatchAdTimerOver();
}
