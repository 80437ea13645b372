#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Callback.h"

class Ad;
class AdsProvider;
enum class AdResult;
enum class AdResultType;

// One of the two interstitials of AdsProvider. After three failed loads in a row, it loads no more ads until the
// process ends.
class InterstitialSlot final : public Tracked {
 public:
  enum class AfterClose { Reload, StaySpent };

  InterstitialSlot(AdsProvider& provider, AfterClose afterClose) : provider(provider), afterClose(afterClose) {}

  // Call this when the ad network has started.
  void Open(std::string_view unitId);
  bool CanShow() const;
  // Loads an ad, and calls `loaded` with the result. If it can't load now, or if an ad is loaded already, calls
  // `loaded` with false at once.
  void Load(std::string_view request, Callback<bool> loaded = {});
  void Show(Callback<bool> closed, std::string_view placement, Callback<> failed);
  void ForgetCallbacks();

  // The number of failed loads in a row.
  int retryAttempt = 0;

 private:
  bool ValidateIntestialAdLoad() const;
  void OnLoaded(bool isLoaded);
  void OnEnded(AdResult result);
  void Report(AdResultType result) const;

  AdsProvider& provider;
  AfterClose afterClose;
  Ref<Ad> ad;
  Callback<bool> onLoadResult;
  Callback<bool> onClose;
  Callback<> onFailToShow;
  bool isLoading = false;
  bool isRetryProcessRunning = false;
};
