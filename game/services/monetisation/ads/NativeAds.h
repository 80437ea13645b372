#pragma once

#include <string_view>

#include "engine/objects/Ref.h"

class Ad;

// The first provider's native ads: the overlay, which the network draws, and the one that AdManager draws.
class NativeAds final : public Tracked {
 public:
  static constexpr float kRetrySeconds = 30;

  // The network has started.
  void Open(std::string_view unitId);

  void LoadNativeAd();
  void ShowNativeAd();
  void HideNativeAd();
  void DestroyNativeAd();

  void RequestNativeAd();
  // In game time.
  void LoadNativeAdWithDelay(float delay);

  Ref<Ad> nativeAd;
  // The loaded ad has not been shown yet.
  bool nativeAdLoaded = false;

 private:
  bool HasOverlay() const;

  Ref<Ad> _nativeOverlayAd;
  bool isRequestDue = false;
};
