/*
 * Passes on the server's VIP table as JSON text. An empty string tells the caller that there is no
 * such table.
 */
#include "game/liveops/eventdata/EventDataProvider.h"

#include "engine/json/Json.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/services/monetisation/vip/VIPOfferData.h"

std::string EventDataProvider::GetVipOfferData() const {
  const auto* const table = ABTestingEventsHelper::GetEventData<VIPOffer_GoogleSheet>(ZUR_Events::VipOffer);
  return table ? Json::Write(*table) : std::string();
}
