#pragma once

#include <string>

#include "engine/objects/Enum.h"
#include "game/ports/EventParameters.h"

NAMED_ENUM(AdType, RewardedVideo, Interstitial, Banner);

NAMED_ENUM(AdResultType, AdLoaded, AdFailedToLoad, AdFailedShow, AdClick, AdShow, AdRequest, ShowFailed, AdButtonClick,
           AdRewardReceived, AdClosed, AdPaid);

// One step of an ad, such as AdLoaded or AdClick. The event "WatchAd" reports it.
struct ByteBrewWatchAds {
  static constexpr char BannerSuffix[] = "B_";
  static constexpr char InterstitialSuffix[] = "I_";
  static constexpr char RewardedVideoSuffix[] = "R_";

  EventParameters ToDictionary() const {
    const char* const mark = AdType == ::AdType::Banner          ? BannerSuffix
                             : AdType == ::AdType::Interstitial  ? InterstitialSuffix
                             : AdType == ::AdType::RewardedVideo ? RewardedVideoSuffix
                                                                 : nullptr;
    return {{"AdType", EnumName(AdType)}, {"AdResult", EnumName(AdResult)}, {"AdButton", mark ? mark + AdButton : ""}};
  }

  ::AdType AdType{};
  AdResultType AdResult{};
  // The place in the game that has asked for the ad, for example "FreeCoins".
  std::string AdButton;
};
