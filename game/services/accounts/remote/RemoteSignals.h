#pragma once

#include <optional>
#include <string>

#include "engine/objects/Event.h"

// Remote values for ads. They are stored here, because most of them arrive before the objects that need them exist.
namespace RemoteAds {

inline bool canShowBannerAd = true;
inline bool canShowOpenAppAd = true;
// These two are empty until the remote configuration has a value.
inline std::optional<bool> CanShowAdButon;
inline std::optional<int> interstitialSeconds;

inline Event<> OnBubbleWanted;

}  // namespace RemoteAds

namespace RemoteSignals {

// Raised when all remote values have been applied.
inline Event<> OnApplied;
// Passes on a table with the prices of the story's tasks, in stars.
inline Event<const std::string&> OnTaskStars;

}  // namespace RemoteSignals
