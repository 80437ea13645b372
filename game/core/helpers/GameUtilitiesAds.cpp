/*
 * Routes ad requests to the ad port after choosing between Admob and IronSource by the player's
 * country and by which provider exists. Native ads and banners must first pass a check that Admob
 * serves the player, while rewarded ads are loaded and shown through IronSource where it serves
 * and through Admob otherwise. Attempt wraps the native ad and banner operations, so that an
 * exception ends up in the log. Two shared flags remember whether a native ad and a banner were
 * last shown or hidden.
 */
#include "game/core/helpers/GameUtilitiesAds.h"

#include <exception>

#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ShopPort.h"

namespace {

constexpr int kBannerFailed = 2;
constexpr float kBannerPlacingDelay = 0.1f;

AdsPort& Providers() { return AdsPort::Get(); }
// This and SecondProviderServes are never both true, because they need opposite answers about the
// country. Both are false if the country's own provider doesn't exist.
bool FirstProviderServes() { return !Providers().IsIronSourceCountry() && Providers().Exists(AdProvider::Admob); }
bool SecondProviderServes() { return Providers().IsIronSourceCountry() && Providers().Exists(AdProvider::IronSource); }
bool AllowsNativeAds() { return FirstProviderServes() && Providers().CanShowNativeAd(); }
bool AllowsBanners() { return FirstProviderServes() && Providers().CanShowBannerAd(); }

template <class F>
void Attempt(F call) {
  try {
    call();
  } catch (const std::exception& error) {
    Log::Error(error.what());
  }
}

void SwitchNativeAd(bool showing, void (AdsPort::*operation)()) {
  // The flag holds the state that was last requested, so a second show in a row, or a hide when
  // nothing is showing, ends here without reaching the provider.
  if (!AllowsNativeAds() || GameUtilities::IsLastNativeShowing == showing) return;
  GameUtilities::IsLastNativeShowing = showing;
  Attempt([&] { (Providers().*operation)(); });
}

void PlaceBanner(BannerAdPoss poss) {
  DebugClass::DebugNormalMessage("ShowBannerAD");
  if (poss != BannerAdPoss::CenterLeft) return;
  DebugClass::DebugNormalMessage("ShowBannerAD CenterLeft");
  Attempt([] { Providers().PositionBannerLeftCenter(); });
}

}  // namespace

namespace GameUtilities {

void LoadNativeAD() {
  if (AllowsNativeAds()) Attempt([] { Providers().LoadNativeAd(); });
}

void ShowNativeAD() { SwitchNativeAd(true, &AdsPort::ShowNativeAd); }
void HideNativeAD() { SwitchNativeAd(false, &AdsPort::HideNativeAd); }
void DestroyNativeAD() { SwitchNativeAd(false, &AdsPort::DestroyNativeAd); }

void ShowBannerAD(AdPosition adPosition, BannerAdPoss poss, AdSize adsize, BannedAdPopupTypes bannedAdPopupTypes,
                  bool isFullWidth, Callback<bool> BannerAdLoadResult) {
  // Captures copies of `poss` and the callback, because the provider can call this after
  // ShowBannerAD has returned. The result is passed on first, and the banner is placed after the
  // delay.
  const auto onLoaded = [poss, BannerAdLoadResult](bool loaded) {
    BannerAdLoadResult(loaded);
    Tween::After(Forever(), kBannerPlacingDelay, [poss] { PlaceBanner(poss); }).SetScaled();
  };
  bool isAsked = false;
  Attempt([&] {
    if (!AllowsBanners() || !Providers().WantsToShowAds()) return;
    DebugClass::DebugNormalMessage("GameUtilities.ShowBannerAD: True");
    IsLastBannerShowing = true;
    Providers().SetBannerPosition(adPosition, false);
    Providers().ShowBannerAd(poss, adsize, bannedAdPopupTypes, isFullWidth, {Forever(), onLoaded});
    // Set as the last step, so that an exception in a step above leaves it false and the failure
    // is reported below.
    isAsked = true;
  });
  if (isAsked) return;
  DebugClass::DebugNormalMessage("GameUtilities.ShowBannerAD: False");
  GlobalVariable::StartBannerAdStatus = kBannerFailed;
  BannerAdLoadResult(false);
}

void HideBannerAD() {
  if (!AllowsBanners()) return;
  IsLastBannerShowing = false;
  Attempt([] { Providers().HideBannerAd(); });
}

bool IsLanguageBannerLoaded() {
  bool isLoaded = false;
  Attempt([&] {
    // The order matters: the checker's instance is tested before the connection, and the banner is
    // queried last. An exception leaves the result false.
    isLoaded = AllowsBanners() && Providers().WantsToShowAds() && Providers().IsInitialized() &&
               InternetChecker::Instance && InternetChecker::IsConnectedtoInternet() &&
               Providers().IsLanguageBannerAvalible();
  });
  return isLoaded;
}

bool IsRewardedVideoAdReady() {
  if (Providers().Exists(AdProvider::Admob) && Providers().IsRewardedVideoAdReady(AdProvider::Admob)) return true;
  return SecondProviderServes() && Providers().IsRewardedVideoAdReady(AdProvider::IronSource);
}

void LoadRewardedAd(WatchAdTypes kind) {
  // Without IronSource, the kind is passed by its name to the other overload, which loads from
  // Admob if that exists. With IronSource, the kind is stored before the request goes out.
  if (!SecondProviderServes()) return LoadRewardedAd(EnumName(kind));
  Providers().SetCurrentWatchAdType(kind);
  Providers().RequestIronSourceRewarded(true);
}

void LoadRewardedAd(std::string_view kind) {
  if (SecondProviderServes()) return Providers().RequestIronSourceRewarded(false);
  if (Providers().Exists(AdProvider::Admob)) Providers().LoadRewardedAd(kind);
}

bool HasAdProvider() { return SecondProviderServes() || Providers().Exists(AdProvider::Admob); }

void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, WatchAdTypes kind, Callback<bool> shown) {
  // Admob is the choice whenever IronSource doesn't serve, even in an IronSource country where
  // that provider doesn't exist.
  const AdProvider provider = SecondProviderServes() ? AdProvider::IronSource : AdProvider::Admob;
  Providers().WatchAdToGetReward(provider, receiver, kind, std::move(shown));
}

bool IsIAPInitialized() { return ShopPort::Get().IsStoreReady(); }

}  // namespace GameUtilities
