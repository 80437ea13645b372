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

// The ads of the first network, which serves everybody outside the second one's countries.
class AdsProvider final : public Tracked {
 public:
  // Failed loads in a row after which loading stops by itself.
  static constexpr int numberOfMaxContinueCheck = 3;

  // The first one made.
  static inline Ref<AdsProvider> Instance;
  static inline WatchAdTypes CurrentWatchAdType{};
  static inline std::string CurrentIntertitialAdType;
  static inline bool& canShowOpenAppAd = RemoteAds::canShowOpenAppAd;
  static inline bool& canShowBannerAd = RemoteAds::canShowBannerAd;
  static inline bool canShowNativeAd = true;

  // Until the player has bought something. Rewarded ads never ask.
  static bool WantToShowAd();

  AdsProvider();

  // After the consent step.
  void MobileAdsInitialize();

  // `AdCall` hears whether the ad comes; nothing when the tap was too quick or the device's clock is wrong.
  void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall, WatchAdTypes watchAdType);
  bool IsRewardedVideoAdReady() const;
  void NewLoadRewardedAd();
  // Loads an ad, also after loading has stopped by itself.
  void ReloadRewardedAd();
  // The network's two words on a rewarded ad. They come in either order, and the second one pays.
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

  // For developers: as if a load had failed.
  void IncrementRewardedAdCount();
  void IncrementIntertitialAdCount();

  void AddByteBrewEvent(AdType type, AdResultType result, std::string_view adButton) const;
  // A rewarded ad or an interstitial.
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
  // How many of "earned" and "closed" the ad on the screen has said.
  int ctr = 0;
  double nextClick = 0;

  Ref<Ad> appOpenAd;
  DateTime _expireTime;
  bool isAppOpenIsLoading = false;
  bool isAppOpenShowNotAllowed = false;
};
