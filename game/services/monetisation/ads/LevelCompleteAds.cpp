/*
 * Times the interstitials between levels and sends each load or show to the provider that serves
 * the player. When ads start, and after each shown interstitial, IntertitialLoadCondition sets a
 * timer that loads the next one. OnLevelWin then decides by the won level and by SinceLastAd
 * whether to show an ad, load one or do nothing. The two time limits are static and can be
 * replaced by the remote config, while lastTimeShowed and LoadRoutine belong to the single
 * instance.
 */
#include "game/services/monetisation/ads/LevelCompleteAds.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/remote/RemoteSignals.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/services/monetisation/offers/NoAdsPopupController.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(LevelCompleteAds);

void LevelCompleteAds::Describe(Description<LevelCompleteAds>& type) {
  type.Call("_Cheat_TimeToShowAd", &LevelCompleteAds::_Cheat_TimeToShowAd)
      .Call("_Cheat_TimeToLoadAd", &LevelCompleteAds::_Cheat_TimeToLoadAd);
}

void LevelCompleteAds::SetConfigValue(float configTime) {
  ShowInterstialAfter_Seconds = LoadInterstialBefore_Seconds = configTime;
  DebugClass::DebugNormalMessage("RemoteConfig :  SetConfigValue InterstialConfig wait time ", configTime,
                                 " LoadInterstialBefore_Seconds ", configTime);
}

int LevelCompleteAds::LevelsWon() { return LevelsWon(SPrefs::GetInt(DBKeys::Level)); }

void LevelCompleteAds::OnLevelChange() { ++GlobalVariable::CurrentSessionLevelChange; }

void LevelCompleteAds::OnCreated() {
  // Keeps one instance. A second one destroys its own object before it subscribes to anything.
  if (instance) return Object().Destroy();
  instance = this;
  GameDelegates::_adsInitlized.Add(this, &LevelCompleteAds::OnAdsInitialised);
  const auto takeRemoteValue = [] {
    if (RemoteAds::interstitialSeconds) SetConfigValue(float(*RemoteAds::interstitialSeconds));
  };
  RemoteSignals::OnApplied.Add(this, takeRemoteValue);
  // Called once directly as well, because the remote values may have been applied before this
  // object subscribed.
  takeRemoteValue();
}

void LevelCompleteAds::OnAdsInitialised() {
  if (!AdsProvider::WantToShowAd()) return;
  // Starts the wait at this moment, so the first timed ad of the session also has to wait for
  // ShowInterstialAfter_Seconds.
  if (LevelsWon() >= ShowInterstialAfter_Level) RecordLastAdWatchTime();
  IntertitialLoadCondition();
}

void LevelCompleteAds::IntertitialLoadCondition() {
  const int level = LevelsWon();
  if (level == ShowInterstialAfter_Level - 1) return LoadNowAndOnTheBoard();
  if (level < ShowInterstialAfter_Level) return;
  // Stops the earlier timer, so that only one load is waiting.
  LoadRoutine.Kill();
  LoadRoutine = Tween::After(this, LoadInterstialBefore_Seconds, &LevelCompleteAds::Load_InterstitialAD);
}

void LevelCompleteAds::LoadNowAndOnTheBoard() {
  // The load on the board is another try in case the one below brings no ad.
  LoadingManager::AddOnSceneChangeActions(this, &LevelCompleteAds::OnMatch3SceneLoad);
  Load_InterstitialAD();
}

void LevelCompleteAds::Load_InterstitialAD() {
  if (IronSourceAdsProvider* const second = IronSourceAdsProvider::Serving())
    return second->LoadInitertitialAds("Level");
  if (AdsProvider::Instance) AdsProvider::Instance->LoadInterstitialAd("Level");
}

void LevelCompleteAds::OnMatch3SceneLoad() {
  if (Scenes::Active().Name() != SceneNames::kLevel || LevelsWon() != ShowInterstialAfter_Level) return;
  // Unsubscribes once the right scene is reached, so later scene changes don't load again.
  LoadingManager::RemoveOnSceneChangeActions(this, &LevelCompleteAds::OnMatch3SceneLoad);
  Load_InterstitialAD();
}

void LevelCompleteAds::OnLevelWin(int levelFinished, std::string_view intertitialAdType) {
  if (!AdsProvider::WantToShowAd() || levelFinished < ShowInterstialAfter_Level) return;
  DebugClass::DebugNormalMessage("LevelCompleteAds : OnLevelWin called levelFinished = ", levelFinished - 1,
                                 " , IsTimeToShowAd = ", IsTimeToShowAd());
  if (levelFinished == ShowInterstialAfter_Level) return LoadNowAndOnTheBoard();
  if (levelFinished == ShowInterstialAfter_Level + 1) return void(ShowIfReady(intertitialAdType, true));
  // With the defaults of 60 and 30, a win 70 seconds after the last ad shows the next one, or
  // loads it if none is ready. A win after 45 seconds only loads, and one after 20 seconds does
  // nothing.
  if (IsTimeToShowAd() ? !ShowIfReady(intertitialAdType, false) : SinceLastAd() > LoadInterstialBefore_Seconds) {
    Load_InterstitialAD();
  }
}

bool LevelCompleteAds::ShowIfReady(std::string_view placement, bool isFirstLevel) {
  const Callback<bool> closed(this, &LevelCompleteAds::OnClose_InterstitialAd);
  IronSourceAdsProvider* const second = IronSourceAdsProvider::Serving();
  const bool isReady = second ? second->IsIntertitialAdsReady()
                              : AdsProvider::Instance && AdsProvider::Instance->CanShow_InterstitialAd();
  if (!isReady) return false;
  if (!second || !isFirstLevel) NoAdsPopupController::IsAutoOpenActive = true;
  if (second) {
    // ShowInterstitialAd of this provider takes no placement, and its reports read this static
    // instead.
    IronSourceAdsProvider::CurrentIntertitialAdType = placement;
    second->ShowInterstitialAd(closed);
  } else {
    AdsProvider::Instance->ShowInterstitialAd(closed, placement);
  }
  return true;
}

// For IronSourceAdsProvider this runs when the ad opens, so the wait for the next ad starts there.
void LevelCompleteAds::OnClose_InterstitialAd() {
  RecordLastAdWatchTime();
  isWatched_InterstitialAd = true;
  ++WatchAdCount;
  GlobalVariable::SetInterStialAdCount(GlobalVariable::InterStialAdCount() + 1);
  IntertitialLoadCondition();
}

void LevelCompleteAds::RecordLastAdWatchTime() { lastTimeShowed = Clock::SinceStart(); }

double LevelCompleteAds::SinceLastAd() const { return Clock::SinceStart() - lastTimeShowed; }

// Takes effect at the next win, if an ad is loaded then. The limit stays 0 until SetConfigValue
// replaces it.
void LevelCompleteAds::_Cheat_TimeToShowAd() {
  ShowInterstialAfter_Seconds = 0;
  ToastMessageController::Show("You Can Now watch ad after level complete", false);
}

void LevelCompleteAds::_Cheat_TimeToLoadAd() {
  LoadInterstialBefore_Seconds = 0;
  ToastMessageController::Show("Level Complete ad started Loading", false);
}
