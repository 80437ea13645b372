#include "game/minigames/tilematch/pages/PageAds.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/ports/AdsPort.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"

namespace tilematch {

void PrepareAdOffer(GameObject& offer, WatchAdTypes kind) {
  offer.SetActive(GameUtilities::HasAdProvider());
  if (offer.IsActive()) GameUtilities::LoadRewardedAd(kind);
}

void AdOnInvervalsSetups(bool alwaysPaced) {
  AdsPort& ads = AdsPort::Get();
  const bool isDue = LevelCompleteAds::instance && LevelCompleteAds::instance->IsTimeToShowAd();
  const auto isReady = [&](AdProvider provider) { return ads.Exists(provider) && ads.CanShowInterstitial(provider); };
  const bool first = !ads.IsIronSourceCountry() && (isDue || !alwaysPaced) && isReady(AdProvider::Admob);
  if (first || (isDue && isReady(AdProvider::IronSource))) {
    ads.ShowInterstitial(first ? AdProvider::Admob : AdProvider::IronSource, "IntertitialAdType_TileMatch", {});
  }
}

}  // namespace tilematch
