#pragma once

#include <string>
#include <string_view>

#include <optional>
#include "engine/objects/Callback.h"
#include "engine/objects/Enum.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/ports/Port.h"

enum class AdPosition;
enum class AdSize;
enum class BannedAdPopupTypes;
enum class BannerAdPoss;
enum class WatchAdTypes;

// The two ad providers. A game uses only one of them: the second in the countries on its list, the first everywhere
// else. The second has no banners and no native ads.
NAMED_ENUM(AdProvider, Admob, IronSource);

// The ads of both providers. Screens call the functions in GameUtilitiesAds.h instead, which choose the right provider.
class AdsPort : public Port<AdsPort> {
 public:
  // Returns how many interstitials the player has watched since they last led to an offer of the starter pack. Returns
  // nullopt if the player has watched none since then.
  virtual std::optional<int> InterstitialsWatched() const { return std::nullopt; }

  // The name of the player's country. Empty until GeoCountry or Testttt has found it out.
  static inline std::string CountryName;

  // Creates the provider for the player's country. Does nothing if there is one already.
  virtual void CreateProvider() {}
  virtual bool Exists(AdProvider /*provider*/) const { return false; }
  virtual bool IsIronSourceCountry() const { return false; }

  // These two are about the interstitial on the start screen. `kind` is its name in the analytics. Either `closed` or
  // `failed` is called; their argument means nothing.
  virtual bool CanShowStartInterstitial(AdProvider /*provider*/) { return false; }
  virtual void ShowStartInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> /*closed*/,
                                     Callback<bool> failed) {
    failed(false);
  }
  virtual void LoadNextBannerAfresh() {}

  // Shows a banner in the top left corner of the loading scene.
  virtual void ShowLoadingSceneBanner() {}
  virtual void HideBannerAd() {}
  // Call this when the player comes home from a level. Shows an interstitial if one is due, or loads the next one.
  virtual void OnLevelWin(int /*level*/, std::string_view /*kind*/) {}

  // These four tell whether the first provider has started, whether the player gets ads at all, and whether native ads
  // and banners are switched on. After any purchase, players get no more ads but the rewarded ones.
  virtual bool IsInitialized() const { return false; }
  virtual bool WantsToShowAds() const { return false; }
  virtual bool CanShowNativeAd() const { return false; }
  virtual bool CanShowBannerAd() const { return false; }

  virtual void LoadNativeAd() {}
  virtual void ShowNativeAd() {}
  virtual void HideNativeAd() {}
  virtual void DestroyNativeAd() {}

  // Moves a banner: the tall one of the language choice if `isLeaderboard` is true, otherwise the standard one.
  virtual void SetBannerPosition(AdPosition /*position*/, bool /*isLeaderboard*/) {}
  virtual void ShowBannerAd(BannerAdPoss /*poss*/, AdSize /*size*/, BannedAdPopupTypes /*screen*/, bool /*isFullWidth*/,
                            Callback<bool> loaded) {
    loaded(false);
  }
  virtual bool IsLanguageBannerAvalible() const { return false; }
  virtual void PositionBannerLeftCenter() {}

  virtual bool IsRewardedVideoAdReady(AdProvider /*provider*/) { return false; }
  // Loads a rewarded ad of the first provider.
  virtual void LoadRewardedAd(std::string_view /*kind*/) {}
  // These two are for rewarded ads of the second provider. The first sets the kind that the analytics report. The
  // second loads an ad; after five failures in a row it does so only if `isNewRequest` is true.
  virtual void SetCurrentWatchAdType(WatchAdTypes /*kind*/) {}
  virtual void RequestIronSourceRewarded(bool /*isNewRequest*/) {}

  virtual bool IsBannerShownFor(BannedAdPopupTypes /*screen*/) const { return false; }

  // True while a video, an interstitial or the ad at the app's start covers the screen.
  virtual bool IsFullScreenAdUp() const { return false; }

  // True if the player has won a level and the last interstitial was long enough ago.
  virtual bool IsInterstitialDue(int /*level*/) const { return false; }
  virtual bool CanShowInterstitial(AdProvider /*provider*/) { return false; }
  // Calls `done` when the ad has closed or could not be shown. The second provider already calls it when the ad
  // appears.
  virtual void ShowInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<> done) { done(); }
  virtual void RecordLastAdWatchTime() {}

  // Shows a rewarded ad. `shown` gets whether it has appeared. If the player watches it to the end, the receiver gives
  // the reward.
  virtual void WatchAdToGetReward(AdProvider /*provider*/, Ref<IAdRewardProvider> /*receiver*/, WatchAdTypes /*kind*/,
                                  Callback<bool> shown) {
    shown(false);
  }
  // Shows an interstitial because no rewarded ad was ready. `closed` gets whether it was shown.
  virtual void ShowFallbackInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> closed) {
    closed(false);
  }
  // Call this when the player has won or given up a level. Counts these levels in this session.
  virtual void OnLevelChange() {}
  // Call this after an ad from ShowFallbackInterstitial. Counts the ad as watched, and starts the pause until the next
  // interstitial.
  virtual void OnClose_InterstitialAd(bool /*wasShown*/) {}
};
