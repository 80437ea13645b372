/*
 * Picks one of two ad providers for an interstitial and shows at most one ad.
 */
#include "game/minigames/tilematch/pages/AdOnInvervals.h"

#include "game/ports/AdsPort.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"

namespace tilematch {

void AdOnInvervalsSetups(bool alwaysPaced) {
  AdsPort& ads = AdsPort::Get();
  // Without a LevelCompleteAds instance no ad is due, which leaves only Admob, and only if
  // `alwaysPaced` is false.
  const bool isDue = LevelCompleteAds::instance && LevelCompleteAds::instance->IsTimeToShowAd();
  const auto isReady = [&](AdProvider provider) { return ads.Exists(provider) && ads.CanShowInterstitial(provider); };
  const bool first = !ads.IsIronSourceCountry() && (isDue || !alwaysPaced) && isReady(AdProvider::Admob);
  if (first || (isDue && isReady(AdProvider::IronSource))) {
    ads.ShowInterstitial(first ? AdProvider::Admob : AdProvider::IronSource, "IntertitialAdType_TileMatch", {});
  }
}

}  // namespace tilematch
