/*
 * Loads and shows two native ads that share a unit id. Open must come first, and with an empty id
 * it leaves both ads null, so the other methods have no ad to work on. The overlay is loaded on
 * request, placed, and then shown or hidden, without retries. The other ad is requested again
 * after kRetrySeconds for as long as loading fails and ads are wanted.
 */
#include "game/services/monetisation/ads/NativeAds.h"

#include "engine/device/Ads.h"
#include "engine/motion/Tween.h"
#include "game/core/services/DebugClass.h"
#include "game/services/monetisation/ads/AdsProvider.h"

namespace {

constexpr AdPlace kOverlayPlace{.anchor = {1, 1}, .offset = {}, .size = {158, 216}};

}  // namespace

void NativeAds::Open(std::string_view unitId) {
  if (unitId.empty()) return;
  Ads& network = Ads::Of(AdNetwork::First);
  nativeAd = &network.Unit(AdKind::Native, unitId);
  // The suffix gives the overlay a name of its own, so the two ads don't ask for the same unit.
  _nativeOverlayAd = &network.Unit(AdKind::Native, Concat(unitId, "#overlay"));
}

bool NativeAds::HasOverlay() const { return _nativeOverlayAd && _nativeOverlayAd->IsReady(); }

void NativeAds::LoadNativeAd() {
  if (!_nativeOverlayAd || HasOverlay()) return;
  DebugClass::DebugNormalMessage("Loading native overlay ad.");
  _nativeOverlayAd->Load().Then(this, [this](bool isLoaded) {
    if (!isLoaded) return DebugClass::DebugNormalMessage("Native Overlay ad failed to load an ad");
    DebugClass::DebugNormalMessage("Rendering Native Overlay ad.");
    _nativeOverlayAd->SetPlace(kOverlayPlace);
  });
}

void NativeAds::ShowNativeAd() {
  if (HasOverlay()) _nativeOverlayAd->Show();
}

void NativeAds::HideNativeAd() {
  if (HasOverlay()) _nativeOverlayAd->Hide();
}

void NativeAds::DestroyNativeAd() {
  if (HasOverlay()) _nativeOverlayAd->Discard();
}

void NativeAds::RequestNativeAd() {
  DebugClass::DebugNormalMessage("Request Native");
  if (!AdsProvider::WantToShowAd() || !nativeAd) return;
  nativeAd->Load().Then(this, [this](bool isLoaded) {
    DebugClass::DebugNormalMessage(isLoaded ? "Native ad loaded." : "Native ad failed to load");
    nativeAdLoaded = isLoaded;
    if (!isLoaded) LoadNativeAdWithDelay(kRetrySeconds);
  });
}

void NativeAds::LoadNativeAdWithDelay(float delay) {
  // Only one request may wait. Otherwise each popup would start its own chain of retries.
  if (std::exchange(isRequestDue, true)) return;
  Tween::After(this, delay, [this] {
    // Cleared before the request, or a failed load couldn't queue the next retry.
    isRequestDue = false;
    RequestNativeAd();
  }).SetScaled();
}
