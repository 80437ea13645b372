/*
 * Passes the calls of the ads port on to whichever provider exists, looked up afresh for each call
 * through First and Second. Banners, native ads and the IsInitialized check belong to the first
 * provider, so with the second one those calls do nothing or answer false. Interstitials and
 * rewarded ads work with both. When an interstitial is due after a level is decided by
 * LevelCompleteAds, reached through Policy, which may be null.
 */
#include "game/services/monetisation/ads/AdsPortProvider.h"

#include "game/services/monetisation/ads/AdMoments.h"
#include "game/services/monetisation/ads/AdServices.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"

namespace {

// These two return null if `provider` names the other provider, or if their own doesn't exist.
AdsProvider* First(AdProvider provider = AdProvider::Admob) {
  return provider == AdProvider::Admob ? AdsProvider::Instance.Get() : nullptr;
}

IronSourceAdsProvider* Second(AdProvider provider = AdProvider::IronSource) {
  return provider == AdProvider::IronSource ? IronSourceAdsProvider::Instance.Get() : nullptr;
}

LevelCompleteAds* Policy() { return LevelCompleteAds::instance; }

// Doesn't look at the provider the caller has named. ShowStartInterstitial and
// ShowFallbackInterstitial therefore also end up here when Admob is named but AdsProvider doesn't
// exist. If there is no second provider, or a purchase has removed the ads, `failed` is called at
// once.
void ShowSecondInterstitial(std::string_view kind, Callback<bool> closed, Callback<bool> failed) {
  if (!Second() || !AdsProvider::WantToShowAd()) return failed(true);
  IronSourceAdsProvider::CurrentIntertitialAdType = kind;
  Second()->ShowInterstitialAd(std::move(closed), std::move(failed));
}

}  // namespace

std::optional<int> AdsPortProvider::InterstitialsWatched() const {
  // An empty result means that there is no count to report, which is different from a count of 0.
  if (!Policy() || !Policy()->isWatched_InterstitialAd) return std::nullopt;
  return Policy()->WatchAdCount;
}

void AdsPortProvider::CreateProvider() { AdServices::Create(); }

// At most one of the two lookups can succeed, as each returns null when the other provider is
// named.
bool AdsPortProvider::Exists(AdProvider provider) const { return First(provider) || Second(provider); }

bool AdsPortProvider::IsIronSourceCountry() const { return IronSourceCountryDetector::IsIronSourceCountry(); }

bool AdsPortProvider::CanShowStartInterstitial(AdProvider provider) {
  // The second provider has no separate start interstitial, so its ordinary one is checked
  // instead.
  return First(provider) ? First()->CanShow_InterstitialStartAd() : CanShowInterstitial(provider);
}

void AdsPortProvider::ShowStartInterstitial(AdProvider provider, std::string_view kind, Callback<bool> closed,
                                            Callback<bool> failed) {
  if (First(provider)) return First()->ShowInterstitialStartAd(closed, kind, failed);
  ShowSecondInterstitial(kind, closed, failed);
}

// A static flag, so it can be set before any provider exists.
void AdsPortProvider::LoadNextBannerAfresh() { BannerViews::ForceReloadBannerAd = true; }

void AdsPortProvider::ShowLoadingSceneBanner() {
  SetBannerPosition(AdPosition::TopLeft, false);
  ShowBannerAd(BannerAdPoss::TopLeft, AdSize::MediumRectangle, BannedAdPopupTypes::LoadingScene, false, {});
}

void AdsPortProvider::HideBannerAd() {
  if (First()) First()->banners.HideBannerAd();
}

void AdsPortProvider::OnLevelWin(int level, std::string_view kind) {
  // The policy works with the number of levels won, not with the level itself, so `level` is
  // converted first. IsInterstitialDue does the same.
  if (Policy()) Policy()->OnLevelWin(LevelCompleteAds::LevelsWon(level), kind);
}

bool AdsPortProvider::IsInitialized() const { return First() && First()->IsInitilized; }
bool AdsPortProvider::WantsToShowAds() const { return AdsProvider::WantToShowAd(); }
bool AdsPortProvider::CanShowNativeAd() const { return AdsProvider::canShowNativeAd; }
bool AdsPortProvider::CanShowBannerAd() const { return AdsProvider::canShowBannerAd; }

void AdsPortProvider::LoadNativeAd() {
  if (First()) First()->natives.LoadNativeAd();
}

void AdsPortProvider::ShowNativeAd() {
  if (First()) First()->natives.ShowNativeAd();
}

void AdsPortProvider::HideNativeAd() {
  if (First()) First()->natives.HideNativeAd();
}

void AdsPortProvider::DestroyNativeAd() {
  if (First()) First()->natives.DestroyNativeAd();
}

void AdsPortProvider::SetBannerPosition(AdPosition position, bool isLeaderboard) {
  if (First()) First()->banners.SetBannerPosition(position, isLeaderboard);
}

void AdsPortProvider::ShowBannerAd(BannerAdPoss poss, AdSize size, BannedAdPopupTypes screen, bool isFullWidth,
                                   Callback<bool> loaded) {
  // The caller still gets its answer when there is no first provider, so code that waits for the
  // banner can go on.
  if (!First()) return loaded(false);
  First()->banners.ShowBannerAd(poss, size, screen, isFullWidth, std::move(loaded));
}

bool AdsPortProvider::IsLanguageBannerAvalible() const {
  return First() && First()->banners.IsLanguageBannerAvalible();
}

void AdsPortProvider::PositionBannerLeftCenter() {
  if (First()) First()->banners.PositionBannerLeftCenter();
}

bool AdsPortProvider::IsBannerShownFor(BannedAdPopupTypes screen) const {
  // The screen type is static and can hold a value without a provider, hence the check of First().
  return First() && BannerViews::CurrentBannerAdPopupType == screen;
}

bool AdsPortProvider::IsRewardedVideoAdReady(AdProvider provider) {
  return First(provider) ? First()->IsRewardedVideoAdReady() : Second(provider) && Second()->IsRewardedVideoReady();
}

void AdsPortProvider::LoadRewardedAd(std::string_view /*kind*/) {
  if (First()) First()->NewLoadRewardedAd();
}

// Sets the type for the second provider only. AdsProvider sets its own in ShowRewardedAd, from the
// type passed with the request.
void AdsPortProvider::SetCurrentWatchAdType(WatchAdTypes kind) { IronSourceAdsProvider::CurrentWatchAdType = kind; }

void AdsPortProvider::RequestIronSourceRewarded(bool isNewRequest) {
  if (Second()) Second()->NewLoadRewardedAd(isNewRequest);
}

void AdsPortProvider::WatchAdToGetReward(AdProvider provider, Ref<IAdRewardProvider> receiver, WatchAdTypes kind,
                                         Callback<bool> shown) {
  if (First(provider)) return First()->WatchAdToGetReward(receiver, shown, kind);
  if (Second(provider)) return Second()->WatchAdToGetReward(receiver, shown, kind);
  // Reached when the named provider doesn't exist. The caller hears that no ad will be shown.
  shown(false);
}

bool AdsPortProvider::IsFullScreenAdUp() const { return AdMoments::IsFullScreenAdUp(); }

bool AdsPortProvider::IsInterstitialDue(int level) const {
  // Both conditions must hold: the number of levels won calls for an ad, and enough time has
  // passed according to the policy.
  return Policy() && LevelCompleteAds::IsAdRequireLevelComplete(LevelCompleteAds::LevelsWon(level)) &&
         Policy()->IsTimeToShowAd();
}

bool AdsPortProvider::CanShowInterstitial(AdProvider provider) {
  return First(provider) ? First()->CanShow_InterstitialAd() : Second(provider) && Second()->CanShow_InterstitialAd();
}

void AdsPortProvider::ShowInterstitial(AdProvider provider, std::string_view kind, Callback<> done) {
  // `done` ignores whether an ad was shown. For example, if the second provider serves the player
  // and the ads have been removed, ShowSecondInterstitial calls `failed`, which calls
  // `closed(false)`, which calls `done`. The game goes on either way.
  ShowFallbackInterstitial(provider, kind, {Forever(), [done] { done(); }});
}

void AdsPortProvider::ShowFallbackInterstitial(AdProvider provider, std::string_view kind, Callback<bool> closed) {
  // Turns a failure into `closed(false)`, so that the caller needs just one callback for both
  // outcomes.
  const auto fail = [closed] { closed(false); };
  if (First(provider)) return First()->ShowInterstitialAd(closed, kind, {Forever(), fail});
  ShowSecondInterstitial(kind, closed, {Forever(), fail});
}

void AdsPortProvider::RecordLastAdWatchTime() {
  if (Policy()) Policy()->RecordLastAdWatchTime();
}

void AdsPortProvider::OnLevelChange() { LevelCompleteAds::OnLevelChange(); }

void AdsPortProvider::OnClose_InterstitialAd(bool /*wasShown*/) {
  if (Policy()) Policy()->OnClose_InterstitialAd();
}
