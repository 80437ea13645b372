/*
 * Runs the rewarded and interstitial ads of the second network, from loading to reporting, and
 * hands the player's payment to VideoReward. A rewarded ad passes from WatchAdToGetReward through
 * the clock check to ShowRewardedAd. Its end comes back in OnRewardedAdEnded, which pays through
 * CountTowardsReward once the ad was both earned and closed. An interstitial has to be loaded
 * first, and its callbacks wait in members until the ad opens, ends or fails. The reports read the
 * static CurrentWatchAdType and CurrentIntertitialAdType, so these must be set before a step is
 * reported.
 */
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"

#include "engine/device/Ads.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/services/monetisation/ads/AdReports.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr int kNoStartBanner = 2;

}  // namespace

IronSourceAdsProvider* IronSourceAdsProvider::Serving() {
  return IronSourceCountryDetector::IsIronSourceCountry() ? Instance.Get() : nullptr;
}

IronSourceAdsProvider::IronSourceAdsProvider() {
  if (!Instance) Instance = this;
  Init();
}

void IronSourceAdsProvider::Init() {
  // This network has no banners, so the start screen gets none.
  GlobalVariable::StartBannerAdStatus = kNoStartBanner;
  // Without an app key, both ads stay null. The methods that use them check for that and act as if
  // no ad were ready.
  if (!AdSettings::Get()->Ids().FinalAppKey.empty()) {
    Ads& network = Ads::Of(AdNetwork::Second);
    network.Start().Then(this, [] { DebugClass::DebugNormalMessage("IronSource SdkInitializationCompletedEvent"); });
    video = &network.Unit(AdKind::Rewarded);
    video->OnOpened.Add(this, [] { ReportRewarded(AdResultType::AdShow); });
    video->OnEarned.Add(this, [this] { reward.NoteEarned(); });
    video->OnClicked.Add(this, [] { ReportRewarded(AdResultType::AdClick); });
    interstitial = &network.Unit(AdKind::Interstitial);
    interstitial->OnOpened.Add(this, [this] {
      ReportInterstitial(AdResultType::AdShow);
      // The exchange empties the slot before the call, so the same callback can't run again when
      // OnInterstitialEnded calls the slot.
      std::exchange(actionToCallOnInstAdsClosed, {})(true);
    });
    interstitial->OnClicked.Add(this, [] { ReportInterstitial(AdResultType::AdClick); });
  }
  // Raised with or without an app key, and without waiting for Start, whose end is only logged.
  GameDelegates::RaiseOnAdsInitlized();
}

void IronSourceAdsProvider::WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall,
                                               WatchAdTypes watchAdType) {
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch(
      {this, [=, this] { ShowRewardedAd(receiver, AdCall, watchAdType); }}, false);
}

void IronSourceAdsProvider::ShowRewardedAd(Ref<IAdRewardProvider> receiver, const Callback<bool>& AdCall,
                                           WatchAdTypes watchAdType) {
  CurrentWatchAdType = watchAdType;
  ReportRewarded(AdResultType::AdButtonClick);
  if (!InternetChecker::IsConnectedtoInternet()) {
    ToastMessageController::Show("Internet not Available");
    AdCall(false);
    return ReportRewarded(AdResultType::AdFailedShow);
  }
  if (!IsRewardedVideoReady()) {
    ReportRewarded(AdResultType::ShowFailed);
    ToastMessageController::Show("Ads Not Ready. Please try again.");
    DebugClass::DebugNormalMessage("AdsNotReady");
    AdCall(false);
    return NewLoadRewardedAd(true);
  }
  // Begin has to run before Show, because OnEarned and the later payment use the receiver that it
  // stores. Resetting ctr drops the count of an earlier ad that was closed without being earned.
  reward.Begin(receiver);
  AdCall(true);
  IsShowingAds = true;
  ctr = 0;
  video->Show(this, &IronSourceAdsProvider::OnRewardedAdEnded);
}

bool IronSourceAdsProvider::IsRewardedVideoReady() const {
  return InternetChecker::IsConnectedtoInternet() && video && video->IsReady();
}

void IronSourceAdsProvider::OnRewardedAdEnded(AdResult result) {
  IsShowingAds = false;
  if (result == AdResult::Failed) return;
  // An earned ad counts twice here, so ctr goes 0, 1, 2 and the reward is due. An ad that was
  // closed early counts once, stays at 1 and pays nothing. A failed ad has returned before either
  // count.
  if (result == AdResult::Earned) CountTowardsReward();
  ReportRewarded(AdResultType::AdClosed);
  CountTowardsReward();
}

void IronSourceAdsProvider::CountTowardsReward() {
  if (++ctr < 2) return;
  ctr = 0;
  reward.Await({this, &IronSourceAdsProvider::GiveAdWatchReward});
}

void IronSourceAdsProvider::GiveAdWatchReward() {
  // Must come before CurrentWatchAdType is reset, or the report would carry None.
  ReportRewarded(AdResultType::AdRewardReceived);
  reward.Give();
  DebugClass::DebugNormalMessage("IronSource Rewarded Video Earned");
  TaskGoalsPort::Get().CountWatchedAd();
  CurrentWatchAdType = WatchAdTypes::None;
}

void IronSourceAdsProvider::NewLoadRewardedAd(bool isNewRequest) {
  if (!video || !InternetChecker::IsConnectedtoInternet() || isRewardAdLoading || video->IsReady()) return;
  if (!isNewRequest && IsRewardedAdRetryProcessRunning) return;
  isRewardAdLoading = true;
  video->Load().Then(this, &IronSourceAdsProvider::OnRewardedAdLoaded);
}

void IronSourceAdsProvider::OnRewardedAdLoaded(bool isLoaded) {
  isRewardAdLoading = false;
  ReportRewarded(isLoaded ? AdResultType::AdLoaded : AdResultType::AdFailedToLoad);
  // Failures 1 to 4 each lead to another try. The fifth sets the flag, since 5 >= 5, and
  // NewLoadRewardedAd(false) then returns at once. A success resets both. isRewardAdLoading must
  // already be false here, or no retry would get through.
  RewardedAdRetryAttempt = isLoaded ? 0 : RewardedAdRetryAttempt + 1;
  IsRewardedAdRetryProcessRunning = RewardedAdRetryAttempt >= numberOfMaxContinueCheck;
  if (!isLoaded) NewLoadRewardedAd(false);
}

void IronSourceAdsProvider::LoadInitertitialAds(std::string_view intertitialAdType, Callback<bool> loaded) {
  if (!interstitial || !InternetChecker::IsConnectedtoInternet()) return loaded(false);
  CurrentIntertitialAdType = intertitialAdType;
  // A "Retry" keeps the callback of the request before it, and its own is dropped. Any other type
  // replaces the stored callback, even with an empty one, and a load that is already running
  // answers the newest.
  if (intertitialAdType != "Retry") OnInterstialStartAdLoadResult = std::move(loaded);
  if (interstitial->IsReady()) return std::exchange(OnInterstialStartAdLoadResult, {})(true);
  if (std::exchange(isInterstitialLoading, true)) return;
  interstitial->Load().Then(this, [this](bool isLoaded) {
    isInterstitialLoading = false;
    std::exchange(OnInterstialStartAdLoadResult, {})(isLoaded);
    ReportInterstitial(isLoaded ? AdResultType::AdLoaded : AdResultType::AdFailedToLoad);
  });
}

bool IronSourceAdsProvider::IsIntertitialAdsReady() const { return interstitial && interstitial->IsReady(); }

bool IronSourceAdsProvider::CanShow_InterstitialAd() const {
  return AdsProvider::WantToShowAd() && IsIntertitialAdsReady();
}

void IronSourceAdsProvider::ShowInterstitialAd(Callback<bool> onClosedAd, Callback<bool> OnAdFailToShow) {
  if (!InternetChecker::IsConnectedtoInternet()) return OnAdFailToShow(true);
  if (!IsIntertitialAdsReady()) {
    OnAdFailToShow(true);
    // Passes a copy, because LoadInitertitialAds assigns to CurrentIntertitialAdType and still
    // reads its argument afterwards.
    return LoadInitertitialAds(std::string(CurrentIntertitialAdType));
  }
  actionToCallOnInstAdsFailToShow = std::move(OnAdFailToShow);
  actionToCallOnInstAdsClosed = std::move(onClosedAd);
  IsShowingAds = true;
  interstitial->Show(this, &IronSourceAdsProvider::OnInterstitialEnded);
}

void IronSourceAdsProvider::OnInterstitialEnded(AdResult result) {
  IsShowingAds = false;
  if (result == AdResult::Failed) {
    std::exchange(actionToCallOnInstAdsFailToShow, {})(true);
    return ReportInterstitial(AdResultType::AdFailedShow);
  }
  LoadInitertitialAds("Level");
  std::exchange(actionToCallOnInstAdsClosed, {})(true);
  ReportInterstitial(AdResultType::AdClosed);
}

// A load or an ad that is under way goes on, but its result no longer reaches the callers.
void IronSourceAdsProvider::ClearInterstialStartActions() {
  OnInterstialStartAdLoadResult = nullptr;
  actionToCallOnInstAdsFailToShow = nullptr;
  actionToCallOnInstAdsClosed = nullptr;
}

void IronSourceAdsProvider::ReportRewarded(AdResultType result) {
  AdReports::Step(AdProvider::IronSource, AdType::RewardedVideo, result, EnumName(CurrentWatchAdType));
}

void IronSourceAdsProvider::ReportInterstitial(AdResultType result) {
  AdReports::Step(AdProvider::IronSource, AdType::Interstitial, result, CurrentIntertitialAdType);
}
