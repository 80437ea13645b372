/*
 * Runs the first network's ads from start-up to payment. MobileAdsInitialize leads, after a short
 * delay, to InitAdsNetwork, which opens the ad units and loads the first ads. A rewarded request
 * passes a click limit and a clock check before ShowRewardedAd opens the ad; OnRewardedAdEnded
 * then leads to the payment and the next load. IsShowingAds is shared by rewarded and app-open
 * ads, and keeps one from opening over the other. CurrentWatchAdType must be set before a rewarded
 * step is reported, since the reports read it.
 */
#include "game/services/monetisation/ads/AdsProvider.h"

#include "engine/device/Ads.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/services/monetisation/ads/AdReports.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr float kInitDelay = 0.1f;
constexpr double kSecondsBetweenClicks = 0.3;
// A loaded app-open ad may be used for this long: one loaded at 10:00 is no longer offered from
// 14:00 on.
constexpr double kAppOpenLifeHours = 4;

}  // namespace

bool AdsProvider::WantToShowAd() { return SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 0; }

AdsProvider::AdsProvider() {
  // The first object created stays the instance; a later one doesn't replace it.
  if (!Instance) Instance = this;
}

void AdsProvider::MobileAdsInitialize() { Tween::After(this, kInitDelay, &AdsProvider::InitMobileAds); }

void AdsProvider::InitMobileAds() {
  // Copied before the network starts, because InitAdsNetwork opens the units with these ids.
  ids = AdSettings::Get()->Ids();
  Ads::Of(AdNetwork::First).Start().Then(this, &AdsProvider::InitAdsNetwork);
}

void AdsProvider::InitAdsNetwork() {
  // If the start is reported twice, the second call stops here. Otherwise the handlers of the
  // rewarded ad would be added again and each step reported twice. The flag is set before the rest
  // because NewLoadRewardedAd refuses to work without it.
  if (std::exchange(IsInitilized, true)) return;
  DebugClass::DebugNormalMessage("MobileAds Initialize Done");
  OpenRewardedUnit();
  levelSlot.Open(ids.FinalIntertitialAdID);
  startSlot.Open(ids.FinalIntertitialStartAdID);
  banners.Open(ids);
  natives.Open(ids.FinalNativeAdID);
  if (!ids.FinalAppOpenAdID.empty()) appOpenAd = &Ads::Of(AdNetwork::First).Unit(AdKind::AppOpen, ids.FinalAppOpenAdID);
  // Raised once the units are open, so that listeners can already ask for ads.
  GameDelegates::RaiseOnAdsInitlized();

  BannerViews::CurrentBannerAdPopupType = BannedAdPopupTypes::StaringFlow;
  banners.LoadStartBannerAd(BannerAdPoss::Bottom);
  banners.LoadLeaderBoardBannerAd(BannerAdPoss::CenterRight);
  LoadInterstitialStartAd("GameStart");
  LoadAppOpenAd();
}

// Any type other than a rewarded video or an interstitial is reported with the id of the banner.
void AdsProvider::AddByteBrewEvent(AdType type, AdResultType result, std::string_view adButton) const {
  const std::string& unit = type == AdType::RewardedVideo  ? ids.FinalVideoAdID
                            : type == AdType::Interstitial ? ids.FinalIntertitialAdID
                                                           : ids.FinalBannerAdID;
  AdReports::Step(AdProvider::Admob, type, result, adButton, unit);
}

// Rewarded ads.

void AdsProvider::OpenRewardedUnit() {
  // Without an id RewardedAdInstance stays null. IsRewardedVideoAdReady is then false, and
  // NewLoadRewardedAd returns before loading.
  if (ids.FinalVideoAdID.empty()) return;
  RewardedAdInstance = &Ads::Of(AdNetwork::First).Unit(AdKind::Rewarded, ids.FinalVideoAdID);
  RewardedAdInstance->OnOpened.Add(this, [this] {
    AdReports::CountForSession("rewarded");
    ReportRewarded(AdResultType::AdShow);
  });
  RewardedAdInstance->OnEarned.Add(this, [this] { reward.NoteEarned(); });
  RewardedAdInstance->OnClicked.Add(this, [this] { ReportRewarded(AdResultType::AdClick); });
  RewardedAdInstance->OnPaid.Add(this, [](const AdPayment& payment) {
    AdReports::Paid(AdType::RewardedVideo, EnumName(CurrentWatchAdType), payment);
  });
}

void AdsProvider::WatchAdToGetReward(Ref<IAdRewardProvider> receiver, Callback<bool> AdCall, WatchAdTypes watchAdType) {
  // Uses unscaled time. Game time stands still while a level is paused, so every request after the first would be too
  // early.
  const double now = Clock::Unscaled();
  // Stops a double tap from asking for two ads. A request at 10.0 s sets `nextClick` to 10.3, so
  // the next one passes from 10.3 on, or earlier by no more than Clock::kTolerance. A dropped
  // request doesn't extend the wait.
  if (nextClick > now + Clock::kTolerance) return;
  nextClick = now + kSecondsBetweenClicks;
  // The ad is shown from the callback of the clock check, so the lambda holds copies of the
  // receiver and of `AdCall`.
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch(
      {this, [=, this] { ShowRewardedAd(receiver, AdCall, watchAdType); }}, false);
}

void AdsProvider::ShowRewardedAd(Ref<IAdRewardProvider> receiver, const Callback<bool>& AdCall,
                                 WatchAdTypes watchAdType) {
  if (GameUtilities::IsLastBannerShowing) banners.HideBannerAd();
  // Set before the first report below, which would otherwise name the button of the previous ad.
  CurrentWatchAdType = watchAdType;
  ReportRewarded(AdResultType::AdButtonClick);
  if (!InternetChecker::Instance || !InternetChecker::IsConnectedtoInternet()) {
    InternetChecker::OnPopupWanted.Raise(true);
    AdCall(false);
    return ReportRewarded(AdResultType::ShowFailed);
  }
  if (!IsRewardedVideoAdReady()) {
    ToastMessageController::Show("Ads Not Ready. Please try again.");
    AdCall(false);
    ReportRewarded(AdResultType::ShowFailed);
    // Starts loading again even if OnRewardAdLoad has given up, so that a later tap can find an
    // ad.
    return ReloadRewardedAd();
  }
  reward.Begin(receiver);
  TestDocEntryAdsDoc::AddRegistryOfWatchAdStarted(watchAdType);
  AdCall(true);
  if (IsShowingAds) return;
  // An ad closed without a reward leaves `ctr` at 1. Without this reset, the first call for the
  // next ad would make it 2 and start the payment too early.
  ctr = 0;
  // Set before the ad opens, because the ad may pause and resume the game, and AppOpenAdShow must
  // not show its own ad on that return.
  SetFullScreenAdUp(true);
  RewardedAdInstance->Show(this, &AdsProvider::OnRewardedAdEnded);
}

bool AdsProvider::IsRewardedVideoAdReady() const { return RewardedAdInstance && RewardedAdInstance->IsReady(); }

// An earned ad makes both calls, so `ctr` goes from 0 to 2 and the reward follows. An ad closed
// early makes just the second call, `ctr` stays at 1 and nothing is paid.
void AdsProvider::OnRewardedAdEnded(AdResult result) {
  if (result == AdResult::Failed) return OnAdFullScreenContentFailed();
  if (result == AdResult::Earned) OnUserEarnedReward();
  OnAdFullScreenContentClosed();
}

void AdsProvider::OnUserEarnedReward() { CountTowardsReward(); }

void AdsProvider::OnAdFullScreenContentClosed() {
  SetFullScreenAdUp(false);
  ReportRewarded(AdResultType::AdClosed);
  CountTowardsReward();
  NewLoadRewardedAd();
  GameDelegates::Raise_OnRewardAdDisplay(CurrentWatchAdType);
}

// Doesn't count towards the reward. `AdCall` has already been given true by now and isn't called
// again.
void AdsProvider::OnAdFullScreenContentFailed() {
  TestDocEntryAdsDoc::AddRegistryOfWatchAdFailed(CurrentWatchAdType, "The ad failed to open.");
  SetFullScreenAdUp(false);
  // Comes before NewLoadRewardedAd, which would skip the load if the failed ad still counted as
  // ready.
  RewardedAdInstance->Discard();
  ReportRewarded(AdResultType::ShowFailed);
  NewLoadRewardedAd();
}

// Counts the calls without regard to their order. The second one resets the count and hands
// GiveAdWatchReward to `reward`, which decides when to run it.
void AdsProvider::CountTowardsReward() {
  if (++ctr < 2) return;
  ctr = 0;
  reward.Await({this, &AdsProvider::GiveAdWatchReward});
}

void AdsProvider::GiveAdWatchReward() {
  ReportRewarded(AdResultType::AdRewardReceived);
  reward.Give();
  TaskGoalsPort::Get().CountWatchedAd();
}

void AdsProvider::NewLoadRewardedAd() {
  if (!InternetChecker::IsConnectedtoInternet() || !IsInitilized) {
    return DebugClass::DebugNormalMessage("AdsProvider.NewLoadRewardedAd Internet Issue");
  }
  // Allows one load at a time and none while an ad is ready. The retry flag also blocks loading
  // after OnRewardAdLoad has given up.
  if (isRewardedAdloading || IsRewardedAdRetryProcessRunning || IsRewardedVideoAdReady()) {
    return DebugClass::DebugNormalMessage("AdsProvider.NewLoadRewardedAd some Issue ", isRewardedAdloading, " || ",
                                          IsRewardedAdRetryProcessRunning, " || ", IsRewardedVideoAdReady());
  }
  if (!RewardedAdInstance) return;
  isRewardedAdloading = true;
  ReportRewarded(AdResultType::AdRequest);
  RewardedAdInstance->Load().Then(this, &AdsProvider::OnRewardAdLoad);
}

void AdsProvider::ReloadRewardedAd() {
  // Cleared first, since NewLoadRewardedAd returns while it is set. If the device is offline no
  // load starts, but the flag stays clear for the next call.
  IsRewardedAdRetryProcessRunning = false;
  NewLoadRewardedAd();
}

void AdsProvider::OnRewardAdLoad(bool isLoaded) {
  // Must be cleared before the retry below, or NewLoadRewardedAd would take the finished load for
  // a running one.
  isRewardedAdloading = false;
  if (isLoaded) {
    RewardedAdRetryAttempt = 0;
    ReportRewarded(AdResultType::AdLoaded);
    return TestDocEntryAdsDoc::AddRegistryOfWatchAdLoaded(CurrentWatchAdType);
  }
  IsRewardedAdRetryProcessRunning = true;
  ReportRewarded(AdResultType::AdFailedToLoad);
  // With a limit of 3, the first and second failures load again at once and the third stops with
  // the retry flag still set. A later ReloadRewardedAd gets a single try, as another failure makes
  // the count 4. A successful load sets it back to 0.
  if (++RewardedAdRetryAttempt >= numberOfMaxContinueCheck) return;
  DebugClass::DebugNormalMessage("Rewarded ad failed to load an ad with error : no fill");
  ReloadRewardedAd();
}

void AdsProvider::IncrementRewardedAdCount() {
  ++RewardedAdRetryAttempt;
  DebugClass::DebugNormalMessage("IncrementRewardedAdCount : ", RewardedAdRetryAttempt);
}

void AdsProvider::ReportRewarded(AdResultType result) const {
  AddByteBrewEvent(AdType::RewardedVideo, result, EnumName(CurrentWatchAdType));
}

// Interstitials.

void AdsProvider::ShowInterstitialStartAd(Callback<bool> closed, std::string_view placement, Callback<bool> failed) {
  // The slot reports a failure without a value, while the caller expects a bool, so true is
  // passed.
  startSlot.Show(std::move(closed), placement, {this, [failed] { failed(true); }});
}

void AdsProvider::IncrementIntertitialAdCount() {
  ++levelSlot.retryAttempt;
  DebugClass::DebugNormalMessage("IncrementIntertitialAdCount : ", levelSlot.retryAttempt);
}

// The app-open ad.

void AdsProvider::LoadAppOpenAd() {
  if (!WantToShowAd() || !InternetChecker::IsConnectedtoInternet() || !canShowOpenAppAd || !appOpenAd) return;
  // A ready ad is kept until it expires; after that it is discarded and replaced.
  if (isAppOpenIsLoading || (appOpenAd->IsReady() && Clock::Utc() < _expireTime)) return;
  appOpenAd->Discard();
  isAppOpenIsLoading = true;
  appOpenAd->Load().Then(this, [this](bool isLoaded) {
    isAppOpenIsLoading = false;
    // There is no retry after a failure. The next call of LoadAppOpenAd tries again.
    if (!isLoaded) return;
    if (FirebaseAnalyticsEntryFile::Instance) FirebaseAnalyticsEntryFile::Instance->Event_AppOpenAdLoaded();
    _expireTime = Clock::Utc().AddHours(kAppOpenLifeHours);
  });
}

bool AdsProvider::IsAppOpenAdAvailable() const {
  // Needs at least one level won, so a new player sees no app-open ad before the first win.
  return appOpenAd && appOpenAd->IsReady() && Clock::Utc() < _expireTime && WantToShowAd() &&
         !isAppOpenShowNotAllowed && canShowOpenAppAd && LevelCompleteAds::LevelsWon() > 0;
}

// Checks neither the expiry time nor a purchase that removes the ads. Ask IsAppOpenAdAvailable
// first, as AppOpenAdShow does.
void AdsProvider::ShowAppOpenAd() {
  if (IsShowingAds || !appOpenAd || !appOpenAd->IsReady()) return;
  IsShowingAds = true;
  appOpenAd->Show(this, &AdsProvider::OnAppOpenAdEnded);
}

void AdsProvider::OnAppOpenAdEnded(AdResult result) {
  IsShowingAds = false;
  // Discarded before the next load, because LoadAppOpenAd returns early for an ad that is ready
  // and not expired.
  appOpenAd->Discard();
  if (result == AdResult::Failed) return;
  if (FirebaseAnalyticsEntryFile::Instance) FirebaseAnalyticsEntryFile::Instance->Event_AppOpenAdClose();
  LoadAppOpenAd();
}
