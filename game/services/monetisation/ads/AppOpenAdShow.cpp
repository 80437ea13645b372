/*
 * Uses the pauses of the game to load an app-open ad and the returns to show it. A press of the
 * home or menu button sets `canShowAd`, and the next return uses it up. Without a HomeWatcher, as
 * in development builds, pausing and quitting do nothing here.
 */
#include "game/services/monetisation/ads/AppOpenAdShow.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/ads/AdMoments.h"
#include "game/services/monetisation/ads/AdsProvider.h"

REGISTER(AppOpenAdShow);

void AppOpenAdShow::OnStart() {
  if (System::IsDevelopmentBuild()) return;
  homeWatcher = &Object().Add<HomeWatcher>();
  homeWatcher->startWatch();
  DeviceButtonPanelCallbackReceiver::AddHomeButtonReceiver(this);
  DeviceButtonPanelCallbackReceiver::AddMenuButtonReceiver(this);
}

void AppOpenAdShow::OnPause(bool paused) {
  // The flag is read and cleared on a return but left alone on a pause, so one press counts for
  // one return, even if a check below then prevents the ad.
  if (!homeWatcher || (!paused && !std::exchange(canShowAd, false))) return;
  AdsProvider* const provider = AdsProvider::Instance;
  if (!provider || !provider->IsInitilized || !InternetChecker::IsConnectedtoInternet()) return;
  if (Scenes::Active().Name() == SceneNames::kLevel || (!paused && provider->IsShowingAds)) return;
  DebugClass::DebugNormalMessage("|=>| AppOpen Ad: show app open ad!!!");
  if (!paused && provider->IsAppOpenAdAvailable() && !AdMoments::IsStoryOnScreen()) return provider->ShowAppOpenAd();
  // Reached on a pause, to have an ad ready for the return, and on a return when none could be
  // shown.
  provider->LoadAppOpenAd();
}

void AppOpenAdShow::OnQuit() {
  if (!homeWatcher) return;
  DeviceButtonPanelCallbackReceiver::RemoveHomeButtonReceiver(this);
  DeviceButtonPanelCallbackReceiver::RemoveMenuButtonReceiver(this);
  // Clears the member before stopping the watcher, so a later OnPause or a second OnQuit returns
  // at once.
  std::exchange(homeWatcher, nullptr)->stopWatch();
}
