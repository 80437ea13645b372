#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Callback.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/services/monetisation/ads/VideoReward.h"

class Ad;
class IAdRewardProvider;
enum class AdResult;
enum class AdResultType;

// The ads of the second network: rewarded ads and one interstitial. IronSourceCountryDetector decides whether it serves
// the player.
class IronSourceAdsProvider final : public Tracked {
 public:
  static constexpr int numberOfMaxContinueCheck = 5;

  static inline Ref<IronSourceAdsProvider> Instance;
  static inline WatchAdTypes CurrentWatchAdType{};
  static inline std::string CurrentIntertitialAdType = "Initial";

  // Returns the instance if it serves the player's country, otherwise null.
  static IronSourceAdsProvider* Serving();

  IronSourceAdsProvider();

  void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall, WatchAdTypes watchAdType);
  bool IsRewardedVideoReady() const;
  // Loads a rewarded ad. After five failures in a row, it only loads if `isNewRequest` is true.
  void NewLoadRewardedAd(bool isNewRequest);
  // Called when the reward is earned, and when the ad has closed. The second call pays the player.
  void CountTowardsReward();

  void LoadInitertitialAds(std::string_view intertitialAdType, Callback<bool> loaded = {});
  bool IsIntertitialAdsReady() const;
  bool CanShow_InterstitialAd() const;
  // Call CanShow_InterstitialAd first. `onClosedAd` is called as soon as the ad is on the screen, not when it closes.
  void ShowInterstitialAd(Callback<bool> onClosedAd, Callback<bool> OnAdFailToShow = {});
  void ClearInterstialStartActions();

  bool IsShowingAds = false;

 private:
  void Init();
  void ShowRewardedAd(Ref<IAdRewardProvider> receiver, const Callback<bool>& AdCall, WatchAdTypes watchAdType);
  void OnRewardedAdEnded(AdResult result);
  void OnRewardedAdLoaded(bool isLoaded);
  void GiveAdWatchReward();
  void OnInterstitialEnded(AdResult result);
  static void ReportRewarded(AdResultType result);
  static void ReportInterstitial(AdResultType result);

  // These two are null if the settings have no app key.
  Ref<Ad> video;
  Ref<Ad> interstitial;
  VideoReward reward;
  int ctr = 0;
  int RewardedAdRetryAttempt = 0;
  bool IsRewardedAdRetryProcessRunning = false;
  bool isRewardAdLoading = false;
  bool isInterstitialLoading = false;
  Callback<bool> actionToCallOnInstAdsClosed;
  Callback<bool> actionToCallOnInstAdsFailToShow;
  Callback<bool> OnInterstialStartAdLoadResult;
};
