/*
 * Moves a native ad from AdsProvider onto the widgets of a panel and clears it away again.
 * NativeAdDisplay drives this: enabling it calls ShowNativeAd after a short delay, and disabling
 * it calls DestroyNativeAd, which also requests the next ad. The flag natives.nativeAdLoaded links
 * the steps, as it tells whether an unused ad is waiting.
 */
#include "game/services/monetisation/ads/AdManager.h"

#include "engine/device/Ads.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/ads/AdsProvider.h"

REGISTER(AdManager);
REGISTER(NativeAdDisplay);

namespace {

constexpr float kNativeDisplayDelay = 0.1f;
// A float, so that the division gives a fraction for the star image: a rating of 4 fills 0.8 of
// it.
constexpr float kMaxStars = 5;

}  // namespace

void AdManager::Describe(Description<AdManager>& type) {
  type.Field("nativeAdPanel", &AdManager::nativeAdPanel)
      .Field("adIcon", &AdManager::adIcon)
      .Field("adImage", &AdManager::adImage)
      .Field("starRatingImage", &AdManager::starRatingImage)
      .Field("adHeadLine", &AdManager::adHeadLine)
      .Field("adCallToAction", &AdManager::adCallToAction)
      .Field("adAdvertiser", &AdManager::adAdvertiser)
      .Call("OnAdClicked", &AdManager::OnAdClicked);
}

void AdManager::OnCreated() {
  if (!instance) instance = this;
}

void AdManager::ShowNativeAd() {
  if (!AdsProvider::Instance || !AdsProvider::WantToShowAd()) return;
  NativeAds& natives = AdsProvider::Instance->natives;
  // Reads and clears the flag in one step, so that a second call can't show the same ad. If no ad
  // was waiting, a delayed load is requested and the panel stays as it is.
  if (!std::exchange(natives.nativeAdLoaded, false)) return natives.LoadNativeAdWithDelay(NativeAds::kRetrySeconds);
  const std::optional<AdContent> content = natives.nativeAd->Content();
  if (!content) return GameDelegates::Raise_OnNativeAdDisplay(false);
  adIcon->SetSprite(content->icon);
  adImage->SetSprite(content->picture);
  adHeadLine->SetPlain(content->headline);
  adCallToAction->SetPlain(content->callToAction);
  adAdvertiser->SetPlain(content->advertiser);
  starRatingImage->SetFill(content->rating / kMaxStars);
  natives.nativeAd->ReportShown();
  GameDelegates::Raise_OnNativeAdDisplay(true);
  nativeAdPanel->SetActive(true);
}

void AdManager::DestroyNativeAd() {
  if (!AdsProvider::Instance) return;
  NativeAds& natives = AdsProvider::Instance->natives;
  if (natives.nativeAd) natives.nativeAd->Discard();
  // Cleared along with the ad, or ShowNativeAd would take the discarded one for a fresh ad.
  natives.nativeAdLoaded = false;
  for (Image* const image : {adIcon.Get(), adImage.Get()}) image->SetSprite(SpritePtr());
  for (Text* const text : {adHeadLine.Get(), adCallToAction.Get(), adAdvertiser.Get()}) text->SetPlain("");
  starRatingImage->SetFill(1);
  nativeAdPanel->SetActive(false);
  natives.RequestNativeAd();
}

void AdManager::OnAdClicked() { AdsProvider::Instance->natives.nativeAd->ReportClicked(); }

void NativeAdDisplay::OnEnabled() {
  myTween = Tween::After(this, kNativeDisplayDelay, [] {
    if (AdManager::instance) AdManager::instance->ShowNativeAd();
  });
}

void NativeAdDisplay::OnDisabled() {
  // If the popup closes within the delay, the ad must not appear afterwards.
  myTween.Kill();
  if (AdManager::instance) AdManager::instance->DestroyNativeAd();
}
