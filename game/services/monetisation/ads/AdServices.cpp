/*
 * Sets up the one ad provider of the process on a root object that survives scene changes. The
 * country is asked once, in Create, so a later change of country doesn't swap the provider.
 */
#include "game/services/monetisation/ads/AdServices.h"

#include "engine/device/Ads.h"
#include "engine/objects/GameObject.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/GeoCountry.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"

REGISTER(AdServices);

// Defaulted here and not in the header, because unique_ptr needs the full provider classes to
// destroy them and the header only declares their names.
AdServices::AdServices() = default;
AdServices::~AdServices() = default;

void AdServices::Create() {
  GeoCountry::Create();
  if (AdsProvider::Instance || IronSourceAdsProvider::Instance || !Ads::Of(AdNetwork::First).IsPresent()) return;
  GameObject* const root = GameObject::Spawn("ads/services");
  if (!root) return;
  root->KeepAcrossScenes();
  AdServices& services = *root->Get<AdServices>();
  if (IronSourceCountryDetector::IsIronSourceCountry()) {
    services.second = std::make_unique<IronSourceAdsProvider>();
  } else {
    services.first = std::make_unique<AdsProvider>();
  }
}
