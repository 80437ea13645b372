#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The two ad providers. The second serves the countries on its list.
enum class AdProvider { First, Second };

// Both ad providers.
class AdsPort : public Port<AdsPort> {
 public:
  // Once in a process: makes the provider of the player's country.
  virtual void CreateProvider() {}
  virtual bool Exists(AdProvider /*provider*/) const { return false; }
  virtual bool IsIronSourceCountry() const { return false; }

  // The interstitial of the start screen. `kind` is the name of an interstitial kind; callbacks hear whether it worked.
  virtual bool CanShowStartInterstitial(AdProvider /*provider*/) { return false; }
  virtual void LoadStartInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> loaded) {
    loaded(false);
  }
  virtual void ShowStartInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> /*closed*/,
                                     Callback<bool> failed) {
    failed(false);
  }
  // Both providers forget the callbacks given above.
  virtual void ClearInterstialStartActions() {}
  virtual void LoadNextBannerAfresh() {}

  // The first provider's medium rectangle at the top left of the loading scene.
  virtual void ShowLoadingSceneBanner() {}
  virtual void HideBannerAd() {}
  // The interstitial step after a level.
  virtual void OnLevelWin(int /*level*/, std::string_view /*kind*/) {}
};
