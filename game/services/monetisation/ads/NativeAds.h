#pragma once

#include <string_view>

#include "engine/objects/Ref.h"

class Ad;

// The two native ads of AdsProvider: the overlay, which the network draws itself, and the ad that AdManager draws.
class NativeAds final : public Tracked {
 public:
  static constexpr float kRetrySeconds = 30;

  // Call this when the ad network has started.
  void Open(std::string_view unitId);

  void LoadNativeAd();
  void ShowNativeAd();
  void HideNativeAd();
  void DestroyNativeAd();

  void RequestNativeAd();
  // `delay` is in seconds of game time.
  void LoadNativeAdWithDelay(float delay);

  Ref<Ad> nativeAd;
  // Whether an ad is loaded that has not been shown yet.
  bool nativeAdLoaded = false;

 private:
  bool HasOverlay() const;

  Ref<Ad> _nativeOverlayAd;
  bool isRequestDue = false;
};
