#pragma once

#include <memory>

#include "engine/objects/Component.h"

class AdsProvider;
class IronSourceAdsProvider;

// The root object of the template "ads/services". It stays when the scene changes or the game restarts. It owns the ad
// provider, which is the same until the process ends.
class AdServices final : public Component {
 public:
  // Creates GeoCountry, and the provider that serves the player's country. Creates no provider if there is one already,
  // or if the device has no ad networks.
  static void Create();

  AdServices();
  ~AdServices() override;

 private:
  std::unique_ptr<AdsProvider> first;
  std::unique_ptr<IronSourceAdsProvider> second;
};
