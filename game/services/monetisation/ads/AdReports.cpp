/*
 * Turns the steps of an ad into ByteBrew events. Step sends a watch event and a day event for each
 * call, and a track event as well when the ad is shown. Paid goes through Step first and then
 * sends both events again, this time with the payment's details in the watch event. Nothing is
 * stored here between calls.
 */
#include "game/services/monetisation/ads/AdReports.h"

#include "engine/device/Ads.h"
#include "game/ports/AdsPort.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/shell/screens/device/InstallDayHandler.h"

namespace {

void ReportDay(AdType type, AdResultType result, std::string_view adButton, bool withButton) {
  EventParameters values{{"DayNo", Concat(InstallDayHandler::GetDaysTillInstall())},
                         {"AdType", EnumName(type)},
                         {"AdResult", EnumName(result)}};
  if (withButton) values.emplace_back("AdButton", adButton);
  ByteBrewEvents::DaysEvent(values);
}

}  // namespace

void AdReports::Step(AdProvider provider, AdType type, AdResultType result, std::string_view adButton,
                     std::string_view unit) {
  ByteBrewEvents::WatchAdEvent(ByteBrewWatchAds{type, result, std::string(adButton)}.ToDictionary());
  // An Admob step with an empty `adButton` leaves the AdButton parameter out of the day event,
  // while an IronSource step sends it even when empty.
  ReportDay(type, result, adButton, !adButton.empty() || provider == AdProvider::IronSource);
  if (result == AdResultType::AdShow) ByteBrewEvents::WatchAdTrackEvent(type, adButton, unit, provider);
}

void AdReports::Paid(AdType type, std::string_view adButton, const AdPayment& payment) {
  Step(AdProvider::Admob, type, AdResultType::AdPaid, adButton);
  // Begins with the same parameters as the reports of the ad's other steps, so that all steps can be counted together.
  EventParameters values = ByteBrewWatchAds{type, AdResultType::AdPaid, std::string(adButton)}.ToDictionary();
  values.insert(
      values.end(),
      {{"Precision", payment.precision}, {"CurrencyCode", payment.currency}, {"EarnedValue", Concat(payment.micros)}});
  ByteBrewEvents::WatchAdEvent(values);
  ReportDay(type, AdResultType::AdPaid, adButton, true);
}

void AdReports::CountForSession(std::string_view adType) {
  // Without a session report the ad goes uncounted; it is not kept for later.
  if (UserSessionEvents::instance) UserSessionEvents::instance->IncrementAdCount(adType);
}
