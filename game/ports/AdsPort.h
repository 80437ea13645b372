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

// The two ad providers. The second serves the countries on its list.
NAMED_ENUM(AdProvider, Admob, IronSource);

// Both ad providers. Screens ask through GameUtilitiesAds.h.
class AdsPort : public Port<AdsPort> {
 public:
  // Since the last reset; none while none has been watched.
  virtual std::optional<int> InterstitialsWatched() const { return std::nullopt; }

  // The player's country as a lookup has found it; empty until then.
  static inline std::string CountryName;

  // Once in a process: makes the provider of the player's country.
  virtual void CreateProvider() {}
  virtual bool Exists(AdProvider /*provider*/) const { return false; }
  virtual bool IsIronSourceCountry() const { return false; }

  // The interstitial of the start screen. `kind` is the name of an interstitial kind; callbacks hear whether it worked.
  virtual bool CanShowStartInterstitial(AdProvider /*provider*/) { return false; }
  virtual void ShowStartInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> /*closed*/,
                                     Callback<bool> failed) {
    failed(false);
  }
  virtual void LoadNextBannerAfresh() {}

  // The first provider's medium rectangle at the top left of the loading scene.
  virtual void ShowLoadingSceneBanner() {}
  virtual void HideBannerAd() {}
  // The interstitial step after a level.
  virtual void OnLevelWin(int /*level*/, std::string_view /*kind*/) {}

  // The first provider's state, and its switches for native ads and banners.
  virtual bool IsInitialized() const { return false; }
  virtual bool WantsToShowAds() const { return false; }
  virtual bool CanShowNativeAd() const { return false; }
  virtual bool CanShowBannerAd() const { return false; }

  virtual void LoadNativeAd() {}
  virtual void ShowNativeAd() {}
  virtual void HideNativeAd() {}
  virtual void DestroyNativeAd() {}

  // The leader board is the banner of the language choice.
  virtual void SetBannerPosition(AdPosition /*position*/, bool /*isLeaderboard*/) {}
  virtual void ShowBannerAd(BannerAdPoss /*poss*/, AdSize /*size*/, BannedAdPopupTypes /*screen*/, bool /*isFullWidth*/,
                            Callback<bool> loaded) {
    loaded(false);
  }
  virtual bool IsLanguageBannerAvalible() const { return false; }
  virtual void PositionBannerLeftCenter() {}

  virtual bool IsRewardedVideoAdReady(AdProvider /*provider*/) { return false; }
  // Of the first provider.
  virtual void LoadRewardedAd(std::string_view /*kind*/) {}
  // Of the second provider.
  virtual void SetCurrentWatchAdType(WatchAdTypes /*kind*/) {}
  virtual void RequestIronSourceRewarded(bool /*isNewRequest*/) {}

  virtual bool IsBannerShownFor(BannedAdPopupTypes /*screen*/) const { return false; }

  // A video, an interstitial or the app-open ad of either provider.
  virtual bool IsFullScreenAdUp() const { return false; }

  // Interstitials: the level asks for one and the last is long enough ago.
  virtual bool IsInterstitialDue(int /*level*/) const { return false; }
  virtual bool CanShowInterstitial(AdProvider /*provider*/) { return false; }
  // Calls back when it has closed or could not be shown.
  virtual void ShowInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<> done) { done(); }
  virtual void RecordLastAdWatchTime() {}

  // `shown` hears whether an ad has come on the screen; the receiver is called when it pays out.
  virtual void WatchAdToGetReward(AdProvider /*provider*/, Ref<IAdRewardProvider> /*receiver*/, WatchAdTypes /*kind*/,
                                  Callback<bool> shown) {
    shown(false);
  }
  // In place of a rewarded ad that was not ready; `closed` hears whether it was shown.
  virtual void ShowFallbackInterstitial(AdProvider /*provider*/, std::string_view /*kind*/, Callback<bool> closed) {
    closed(false);
  }
  // What the policy of interstitials counts.
  virtual void OnLevelChange() {}
  virtual void OnClose_InterstitialAd(bool /*wasShown*/) {}
};
