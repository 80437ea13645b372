/*
 * Sets up rewarded ad offers and shows interstitials, for which the first provider has precedence
 * over the second.
 */
#include "game/minigames/tilematch/pages/PageAds.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"

namespace tilematch {

void PrepareAdOffer(GameObject& offer, WatchAdTypes kind) {
  offer.SetActive(GameUtilities::HasAdProvider());
  // Depends on the state just set, so an offer hidden here loads no ad.
  if (offer.IsActive()) GameUtilities::LoadRewardedAd(kind);
}

void AdOnInvervalsSetups(bool alwaysPaced) {
  constexpr std::string_view kKind = "IntertitialAdType_TileMatch";
  const bool isDue = LevelCompleteAds::instance && LevelCompleteAds::instance->IsTimeToShowAd();
  // True rules out the first provider. False doesn't rule out the second, which still gets its
  // turn if the first can't show an ad.
  const bool maySecond = IronSourceCountryDetector::IsIronSourceCountry();
  AdsProvider* const first = AdsProvider::Instance;
  if (first && !maySecond && (isDue || !alwaysPaced) && first->CanShow_InterstitialAd())
    return first->ShowInterstitialAd({}, kKind);
  IronSourceAdsProvider* const second = IronSourceAdsProvider::Instance;
  if (!second || !isDue || !second->CanShow_InterstitialAd() || !AdsProvider::WantToShowAd()) return;
  // The second provider's call takes no kind, so the kind must be set before it.
  IronSourceAdsProvider::CurrentIntertitialAdType = kKind;
  second->ShowInterstitialAd({});
}

}  // namespace tilematch
