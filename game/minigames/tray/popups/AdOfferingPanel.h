#pragma once

#include "engine/objects/Component.h"
#include "game/ports/IAdRewardProvider.h"

enum class WatchAdTypes;

// Base class of panels with a button that gives something for a rewarded ad. Templates set `adButton`, and its press
// calls TouchWatchAds.
class AdOfferingPanel : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<AdOfferingPanel>& type);

  void TouchWatchAds();
  void WatchAds() override;

 protected:
  explicit AdOfferingPanel(WatchAdTypes kind) : kind(kind) {}

  // Shows the ad button and starts loading the ad. Hides the button if the game has no ads.
  void PrepareAd();
  // Ignores taps for a moment after the panel has opened, because the player may still be tapping tiles.
  void IgnoreEarlyTaps();

  Ref<GameObject> adButton;

 private:
  WatchAdTypes kind;
};
