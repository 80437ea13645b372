#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/core/items/BannerTypes.h"

class IAdRewardProvider;
enum class WatchAdTypes;

// Ads and the app store, for screens. A screen needn't know which of the two ad providers serves the player. The second
// provider has no native ads and no banners. Exceptions of a provider are logged. Only those of rewarded ads reach the
// caller.
namespace GameUtilities {

inline bool IsLastNativeShowing = false;
inline bool IsLastBannerShowing = false;

void LoadNativeAD();
void ShowNativeAD();
void HideNativeAD();
void DestroyNativeAD();

// `BannerAdLoadResult` gets true if the banner has loaded. If the player gets no banners, it is called at once with
// false.
void ShowBannerAD(AdPosition adPosition, BannerAdPoss poss, AdSize adsize, BannedAdPopupTypes bannedAdPopupTypes,
                  bool isFullWidth = false, Callback<bool> BannerAdLoadResult = {});
void HideBannerAD();
bool IsLanguageBannerLoaded();

bool IsRewardedVideoAdReady();
void LoadRewardedAd(WatchAdTypes kind);
void LoadRewardedAd(std::string_view kind);

// Returns false if the game has no ad provider. Buttons that offer an ad are then hidden.
bool HasAdProvider();
// Shows a rewarded ad. `shown` gets true if the ad has appeared on the screen. `receiver` is called when the ad pays
// its reward.
void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, WatchAdTypes kind, Callback<bool> shown = {});

bool IsIAPInitialized();

}  // namespace GameUtilities
