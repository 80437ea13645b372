#pragma once

#include <string_view>

#include "engine/objects/Callback.h"
#include "game/core/items/BannerTypes.h"

class IAdRewardProvider;
enum class WatchAdTypes;

// Ads and the store for screens, which need not know which provider serves the player. In the countries of the second
// provider there are no native ads and banners. Errors of the provider are logged; only those of rewarded ads reach
// the caller.
namespace GameUtilities {

inline bool IsLastNativeShowing = false;
inline bool IsLastBannerShowing = false;

void LoadNativeAD();
void ShowNativeAD();
void HideNativeAD();
void DestroyNativeAD();

// The callback hears whether it has loaded; at once when no banner can be asked for.
void ShowBannerAD(AdPosition adPosition, BannerAdPoss poss, AdSize adsize, BannedAdPopupTypes bannedAdPopupTypes,
                  bool isFullWidth = false, Callback<bool> BannerAdLoadResult = {});
void HideBannerAD();
bool IsLanguageBannerLoaded();

bool IsRewardedVideoAdReady();
void LoadRewardedAd(WatchAdTypes kind);
void LoadRewardedAd(std::string_view kind);

// Without a provider, buttons that offer an ad are hidden.
bool HasAdProvider();
// From the provider that serves the player. `shown` hears whether an ad has come on the screen.
void WatchAdToGetReward(Ref<IAdRewardProvider> receiver, WatchAdTypes kind, Callback<bool> shown = {});

bool IsIAPInitialized();

}  // namespace GameUtilities
