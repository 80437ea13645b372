#pragma once

#include <string_view>

#include "game/services/analytics/events/AdSteps.h"

enum class AdProvider;
struct AdPayment;

// What both providers tell the analytics of each step of an ad. `adButton` is the placement that asked for it.
namespace AdReports {

// The unit is reported only when an ad shows.
void Step(AdProvider provider, AdType type, AdResultType result, std::string_view adButton, std::string_view unit = {});
void Paid(AdType type, std::string_view adButton, const AdPayment& payment);
// "rewarded", "interstitial" or "banner".
void CountForSession(std::string_view adType);

}  // namespace AdReports
