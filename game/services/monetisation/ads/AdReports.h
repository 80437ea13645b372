#pragma once

#include <string_view>

#include "game/services/analytics/events/AdSteps.h"

enum class AdProvider;
struct AdPayment;

// Reports the steps of an ad to analytics, for both providers. `adButton` is the place in the game that has asked for
// the ad.
namespace AdReports {

// `unit` is the id of the ad unit. It is only reported when the ad is shown.
void Step(AdProvider provider, AdType type, AdResultType result, std::string_view adButton, std::string_view unit = {});
void Paid(AdType type, std::string_view adButton, const AdPayment& payment);
// Counts an ad in the summary of the session. `adType` is "rewarded", "interstitial" or "banner".
void CountForSession(std::string_view adType);

}  // namespace AdReports
