#pragma once

#include <optional>
#include <string>

#include "engine/objects/Event.h"

// The remote values of the ads. They are kept here, since most of them arrive before whoever needs them exists.
namespace RemoteAds {

inline bool canShowBannerAd = true;
inline bool canShowOpenAppAd = true;
// None until the remote configuration has named one.
inline std::optional<bool> CanShowAdButon;
inline std::optional<int> interstitialSeconds;

inline Event<> OnBubbleWanted;

}  // namespace RemoteAds

namespace RemoteSignals {

// Every entry has applied its value.
inline Event<> OnApplied;
// The table of the tasks' star prices, for the story.
inline Event<const std::string&> OnTaskStars;

}  // namespace RemoteSignals
