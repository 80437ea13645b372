#pragma once

#include <string>
#include <string_view>

#include "game/core/items/WatchAdTypes.h"
#include "game/services/accounts/remote/RemoteSignals.h"
#include "game/services/monetisation/ads/AdSettings.h"
#include "game/services/monetisation/ads/BannerViews.h"
#include "game/services/monetisation/ads/InterstitialSlot.h"
#include "game/services/monetisation/ads/NativeAds.h"
#include "game/services/monetisation/ads/VideoReward.h"

class IAdRewardProvider;
enum class AdType;

// The ads of the first network. It serves all players outside the countries of IronSourceAdsProvider.
class AdsProvider final : public Tracked {
 public:
  // After this number of failed loads in a row, no further ad is loaded automatically.
  static constexpr int numberOfMaxContinueCheck = 3;

  static inline Ref<AdsProvider> Instance;
  static inline WatchAdTypes CurrentWatchAdType{};
  static inline std::string CurrentIntertitialAdType;
  static inline bool& canShowOpenAppAd = RemoteAds::canShowOpenAppAd;
  static inline bool& canShowBannerAd = RemoteAds::canShowBannerAd;
  static inline bool canShowNativeAd = true;

  // False once a purchase has removed the ads. Rewarded ads are shown in any case.
  static bool WantToShowAd();

  AdsProvider();

  // Starts the network. Call this after the consent step; see GoogleMobileAdsConsentController.
  void MobileAdsInitialize();

  // Shows a rewarded ad, and pays `receiver` if the player watches it to the end. Calls `AdCall` with true just before
  // the ad opens, or with false if there is no network or no ad is ready. There is no ad and no call if the last
  // request was only a moment ago, or if the device's clock is wrong.
  void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall, WatchAdTypes watchAdType);
  bool IsRewardedVideoAdReady() const;
  void NewLoadRewardedAd();
  // Loads a rewarded ad, even if loading has stopped after too many failures.
  void ReloadRewardedAd();
  // The network calls these two when the reward is earned and when the ad has closed, in any order. The second call
  // pays the player.
  void OnUserEarnedReward();
  void OnAdFullScreenContentClosed();

  bool CanShow_InterstitialAd() const { return levelSlot.CanShow(); }
  void LoadInterstitialAd(std::string_view request, Callback<bool> loaded = {}) { levelSlot.Load(request, loaded); }
  void ShowInterstitialAd(Callback<bool> closed, std::string_view placement, Callback<> failed = {}) {
    levelSlot.Show(closed, placement, failed);
  }
  bool CanShow_InterstitialStartAd() const { return startSlot.CanShow(); }
  void LoadInterstitialStartAd(std::string_view request, Callback<bool> loaded = {}) {
    startSlot.Load(request, loaded);
  }
  void ShowInterstitialStartAd(Callback<bool> closed, std::string_view placement, Callback<bool> failed);
  void ClearInterstialStartActions() { startSlot.ForgetCallbacks(); }

  void LoadAppOpenAd();
  bool IsAppOpenAdAvailable() const;
  void ShowAppOpenAd();

  // These two are for the cheat panel. They count a failed load without loading anything.
  void IncrementRewardedAdCount();
  void IncrementIntertitialAdCount();

  void AddByteBrewEvent(AdType type, AdResultType result, std::string_view adButton) const;
  // Call this when a rewarded ad or an interstitial opens or closes.
  void SetFullScreenAdUp(bool isUp) { IsShowingAds = isAppOpenShowNotAllowed = isUp; }

  bool IsInitilized = false;
  bool IsShowingAds = false;
  BannerViews banners{*this};
  NativeAds natives;

 private:
  void InitMobileAds();
  void InitAdsNetwork();
  void OpenRewardedUnit();
  void ShowRewardedAd(Ref<IAdRewardProvider> receiver, const Callback<bool>& AdCall, WatchAdTypes watchAdType);
  void OnRewardedAdEnded(AdResult result);
  void OnAdFullScreenContentFailed();
  void OnRewardAdLoad(bool isLoaded);
  void CountTowardsReward();
  void GiveAdWatchReward();
  void ReportRewarded(AdResultType result) const;
  void OnAppOpenAdEnded(AdResult result);

  AdsIDs ids;
  InterstitialSlot levelSlot{*this, InterstitialSlot::AfterClose::Reload};
  InterstitialSlot startSlot{*this, InterstitialSlot::AfterClose::StaySpent};

  Ref<Ad> RewardedAdInstance;
  VideoReward reward;
  int RewardedAdRetryAttempt = 0;
  bool isRewardedAdloading = false;
  bool IsRewardedAdRetryProcessRunning = false;
  // How many of the two calls, "earned" and "closed", have come for the present rewarded ad.
  int ctr = 0;
  double nextClick = 0;

  Ref<Ad> appOpenAd;
  DateTime _expireTime;
  bool isAppOpenIsLoading = false;
  bool isAppOpenShowNotAllowed = false;
};
