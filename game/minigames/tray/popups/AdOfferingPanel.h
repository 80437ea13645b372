#pragma once

#include "engine/objects/Component.h"
#include "game/ports/IAdRewardProvider.h"

enum class WatchAdTypes;

// A panel with a button that gives something for a rewarded ad. Field: adButton. Operation: TouchWatchAds.
class AdOfferingPanel : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<AdOfferingPanel>& type);

  void TouchWatchAds();
  void WatchAds() override;

 protected:
  explicit AdOfferingPanel(WatchAdTypes kind) : kind(kind) {}

  // Shows the button where there are ads, and has one loaded.
  void PrepareAd();
  // The panel comes under a finger that was tapping tiles.
  void MissTapsOnTiles();

  Ref<GameObject> adButton;

 private:
  WatchAdTypes kind;
};
