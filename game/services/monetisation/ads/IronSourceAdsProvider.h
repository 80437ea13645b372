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

// The ads of the second network: rewarded ones and one interstitial.
class IronSourceAdsProvider final : public Tracked {
 public:
  static constexpr int numberOfMaxContinueCheck = 5;

  // The first one made.
  static inline Ref<IronSourceAdsProvider> Instance;
  static inline WatchAdTypes CurrentWatchAdType{};
  static inline std::string CurrentIntertitialAdType = "Initial";

  // The instance where the player's country is on its list, else none.
  static IronSourceAdsProvider* Serving();

  IronSourceAdsProvider();

  void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall, WatchAdTypes watchAdType);
  bool IsRewardedVideoReady() const;
  // After five failures in a row only a new request loads.
  void NewLoadRewardedAd(bool isNewRequest);
  // The network's "rewarded" and "closed" each count; the second one pays.
  void CountTowardsReward();

  void LoadInitertitialAds(std::string_view intertitialAdType, Callback<bool> loaded = {});
  bool IsIntertitialAdsReady() const;
  bool CanShow_InterstitialAd() const;
  // `onClosedAd` comes as soon as the ad is on the screen. Callers ask CanShow_InterstitialAd first.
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

  // None without an app key.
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
