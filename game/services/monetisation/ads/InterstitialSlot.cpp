/*
 * Takes one interstitial through its cycle: Open binds the ad unit, Load fetches an ad and retries
 * failures, Show puts it on the screen, and OnEnded passes on the outcome and may load the next.
 * Stored callbacks are moved out before they are called, so each fires at most once.
 * CurrentIntertitialAdType is static and labels the reports with the latest request or placement.
 */
#include "game/services/monetisation/ads/InterstitialSlot.h"

#include "engine/device/Ads.h"
#include "engine/motion/Tween.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/ads/AdReports.h"
#include "game/services/monetisation/ads/AdsProvider.h"

namespace {

constexpr char kRetryRequest[] = "Retry";
constexpr float kCloseCallbackDelay = 0.3f;

}  // namespace

void InterstitialSlot::Open(std::string_view unitId) {
  if (unitId.empty()) return;
  ad = &Ads::Of(AdNetwork::First).Unit(AdKind::Interstitial, unitId);
  ad->OnOpened.Add(this, [this] { Report(AdResultType::AdShow); });
  ad->OnClicked.Add(this, [this] { Report(AdResultType::AdClick); });
  ad->OnPaid.Add(this, [](const AdPayment& payment) {
    // A reference, so the default is also stored for later reports.
    std::string& placement = AdsProvider::CurrentIntertitialAdType;
    if (placement.empty()) placement = "Initial";
    AdReports::Paid(AdType::Interstitial, placement, payment);
  });
}

bool InterstitialSlot::CanShow() const { return ad && ad->IsReady() && AdsProvider::WantToShowAd(); }

bool InterstitialSlot::ValidateIntestialAdLoad() const {
  return InternetChecker::IsConnectedtoInternet() && ad && !isLoading && !isRetryProcessRunning && !ad->IsReady() &&
         !provider.IsShowingAds;
}

void InterstitialSlot::Load(std::string_view request, Callback<bool> loaded) {
  const bool isRetry = request == kRetryRequest;
  // A retry has no callback of its own. If it can't load, the first caller must hear that, and would otherwise wait
  // forever.
  if (!ValidateIntestialAdLoad()) return isRetry ? std::exchange(onLoadResult, {})(false) : loaded(false);
  AdsProvider::CurrentIntertitialAdType = request;
  if (!isRetry) onLoadResult = std::move(loaded);
  isLoading = true;
  Report(AdResultType::AdRequest);
  ad->Load().Then(this, &InterstitialSlot::OnLoaded);
}

void InterstitialSlot::OnLoaded(bool isLoaded) {
  // Must come before the retry below, which ValidateIntestialAdLoad would refuse while a load is
  // running.
  isLoading = false;
  Report(isLoaded ? AdResultType::AdLoaded : AdResultType::AdFailedToLoad);
  retryAttempt = isLoaded ? 0 : retryAttempt + 1;
  // With a maximum of 3, failures 1 and 2 load again at once, and failure 3 goes on to tell the
  // caller false.
  if (!isLoaded && retryAttempt < AdsProvider::numberOfMaxContinueCheck) return Load(kRetryRequest);
  // Stays true after the last failure, which makes ValidateIntestialAdLoad refuse later loads.
  isRetryProcessRunning = !isLoaded;
  std::exchange(onLoadResult, {})(isLoaded);
}

void InterstitialSlot::Show(Callback<bool> closed, std::string_view placement, Callback<> failed) {
  // Checked before the placement is stored, so that the ad on the screen keeps its own label in
  // the reports.
  if (provider.IsShowingAds) return failed();
  AdsProvider::CurrentIntertitialAdType = placement;
  if (!CanShow()) {
    Report(AdResultType::AdFailedShow);
    return failed();
  }
  onClose = std::move(closed);
  onFailToShow = std::move(failed);
  provider.SetFullScreenAdUp(true);
  ad->Show(this, &InterstitialSlot::OnEnded);
}

void InterstitialSlot::OnEnded(AdResult result) {
  // Comes first, because the loads below are refused while provider.IsShowingAds is true.
  provider.SetFullScreenAdUp(false);
  if (result == AdResult::Failed) {
    std::exchange(onFailToShow, {})();
    Report(AdResultType::AdFailedShow);
    return Load("FailedShow");
  }
  // Reported before the reload, which replaces the placement with "Level".
  Report(AdResultType::AdClosed);
  AdReports::CountForSession("interstitial");
  if (afterClose == AfterClose::Reload) Load("Level");
  // The callback is taken out only when the delay ends, so ForgetCallbacks can still silence it
  // until then.
  Tween::After(this, kCloseCallbackDelay, [this] { std::exchange(onClose, {})(true); });
}

void InterstitialSlot::ForgetCallbacks() {
  onLoadResult = nullptr;
  onClose = nullptr;
  onFailToShow = nullptr;
}

void InterstitialSlot::Report(AdResultType result) const {
  provider.AddByteBrewEvent(AdType::Interstitial, result, AdsProvider::CurrentIntertitialAdType);
}
