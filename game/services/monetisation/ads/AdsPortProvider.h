/*
 * Implements the ads port without keeping any state of its own. Methods with an AdProvider
 * parameter act for the provider named there, while the others go to a fixed provider, to the
 * level policy or to static settings. Callers needn't check first whether a provider exists.
 */
#pragma once

#include "game/ports/AdsPort.h"

// Lower layers can't include the ads. Their calls come through this class, which passes them on to the provider that
// serves the player.
class AdsPortProvider final : public Tracked, public AdsPort {
 public:
  // Makes this object the one that answers the port, so it must be constructed before the port is
  // used.
  AdsPortProvider() { Provide(this); }

  // Empty if there is no level policy or if it has not marked an interstitial as watched.
  std::optional<int> InterstitialsWatched() const override;

  void CreateProvider() override;
  bool Exists(AdProvider provider) const override;
  bool IsIronSourceCountry() const override;

  bool CanShowStartInterstitial(AdProvider provider) override;
  void ShowStartInterstitial(AdProvider provider, std::string_view kind, Callback<bool> closed,
                             Callback<bool> failed) override;
  void LoadNextBannerAfresh() override;

  void ShowLoadingSceneBanner() override;
  void HideBannerAd() override;
  void OnLevelWin(int level, std::string_view kind) override;

  bool IsInitialized() const override;
  bool WantsToShowAds() const override;
  bool CanShowNativeAd() const override;
  bool CanShowBannerAd() const override;

  void LoadNativeAd() override;
  void ShowNativeAd() override;
  void HideNativeAd() override;
  void DestroyNativeAd() override;

  void SetBannerPosition(AdPosition position, bool isLeaderboard) override;
  // Calls `loaded` with false at once if AdsProvider doesn't exist.
  void ShowBannerAd(BannerAdPoss poss, AdSize size, BannedAdPopupTypes screen, bool isFullWidth,
                    Callback<bool> loaded) override;
  bool IsLanguageBannerAvalible() const override;
  void PositionBannerLeftCenter() override;
  bool IsBannerShownFor(BannedAdPopupTypes screen) const override;

  bool IsRewardedVideoAdReady(AdProvider provider) override;
  void LoadRewardedAd(std::string_view kind) override;
  void SetCurrentWatchAdType(WatchAdTypes kind) override;
  void RequestIronSourceRewarded(bool isNewRequest) override;
  void WatchAdToGetReward(AdProvider provider, Ref<IAdRewardProvider> receiver, WatchAdTypes kind,
                          Callback<bool> shown) override;

  bool IsFullScreenAdUp() const override;
  bool IsInterstitialDue(int level) const override;
  bool CanShowInterstitial(AdProvider provider) override;
  // Calls `done` after the ad has closed and also when none could be shown, without telling which.
  void ShowInterstitial(AdProvider provider, std::string_view kind, Callback<> done) override;
  // Like ShowInterstitial, but passes false to `closed` if the ad failed.
  void ShowFallbackInterstitial(AdProvider provider, std::string_view kind, Callback<bool> closed) override;
  void RecordLastAdWatchTime() override;
  void OnLevelChange() override;
  void OnClose_InterstitialAd(bool wasShown) override;
};
