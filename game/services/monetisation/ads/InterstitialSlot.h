#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Callback.h"

class Ad;
class AdsProvider;
enum class AdResult;
enum class AdResultType;

// One of the first provider's two interstitials. After three failed loads in a row it stays shut for the run.
class InterstitialSlot final : public Tracked {
 public:
  enum class AfterClose { Reload, StaySpent };

  InterstitialSlot(AdsProvider& provider, AfterClose afterClose) : provider(provider), afterClose(afterClose) {}

  // The network has started.
  void Open(std::string_view unitId);
  bool CanShow() const;
  // False at once while it may not load, and so also while it holds an ad.
  void Load(std::string_view request, Callback<bool> loaded = {});
  void Show(Callback<bool> closed, std::string_view placement, Callback<> failed);
  void ForgetCallbacks();

  // Failed loads in a row.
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
