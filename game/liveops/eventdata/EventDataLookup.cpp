#include "game/liveops/eventdata/EventDataLookup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/liveops/eventdata/KindDownloaders.h"
#include "game/liveops/eventdata/RewardTableDownloaders.h"
#include "game/liveops/eventdata/TeamQuestDataDownloader.h"

namespace {

// The downloader of the kind that reads this event's sheets.
const EventsDataDownloader* DownloaderOn(const GameObject& object, EventCalenderName event) {
  using enum EventCalenderName;
  // clang-format off
  switch (event) {
    case CookPass: return object.Get<CookPassDataDownloader>();
    case EndlessTreasure: return object.Get<EndlessDataDownloader>();
    case ChefFortune: return object.Get<ChefFortuneDataDownloader>();
    case WeeklyHunt: return object.Get<WeeklyHuntDataDownloader>();
    case FoodRush: case ChefDelivery: case ColorEvent: case TeamTreasure: case SignatureDish: case Grocery:
      return object.Get<CommonFormatWithTargetDataDownloader>();
    case LikeFever: case TeamTournamnet: case SpringSeason: case KeyLeague: case CarRace: case DavazuzevIveza:
    case LavaQuest:
      return object.Get<CommonFormatEventsWithRankDataDownloader>();
    case CookingHarvest: case DishHarvest: return object.Get<HarvestDataDownloader>();
    case TeamQuest: return object.Get<TeamQuestDataDownloader>();
    default: return nullptr;
  }
  // clang-format on
}

const EventsDataDownloader* DownloaderOn(const GameObject& object, ZUR_Events event) {
  using enum ZUR_Events;
  // clang-format off
  switch (event) {
    case UpdateVersion: return object.Get<CommonFormatEventsWithoutRankDataDownloader>();
    case DailyReward: return object.Get<DailyRewardDataDownloader>();
    case Playtime: return object.Get<PlayTimeDataDownloader>();
    case SpinWheel: return object.Get<SpinnerDataDownloader>();
    case VipOffer: return object.Get<VIPOfferDataDownloader>();
    default: return nullptr;
  }
  // clang-format on
}

template <class Entry, class Name>
const void* TableOf(const std::vector<Entry>& entries, Name event, const std::type_info& type, const char* complaint) {
  const auto entry = std::ranges::find(entries, event, &Entry::EventName);
  if (entry == entries.end() || !entry->controller) return nullptr;
  const EventsDataDownloader* const downloader = DownloaderOn(entry->controller->Object(), event);
  if (!downloader || !downloader->HasUsableData()) return nullptr;
  const void* const table = downloader->DataAs(type);
  if (!table) Log::Error(complaint, EnumName(event));
  return table;
}

}  // namespace

void ABTestingEventClass::Describe(Description<ABTestingEventClass>& type) {
  type.Field("EventName", &ABTestingEventClass::EventName).Field("controller", &ABTestingEventClass::controller);
}

void ABTestingOtherEventClass::Describe(Description<ABTestingOtherEventClass>& type) {
  type.Field("EventName", &ABTestingOtherEventClass::EventName)
      .Field("controller", &ABTestingOtherEventClass::controller);
}

void EventDataLookup::Describe(Description<EventDataLookup>& type) {
  type.Field("EventList", &EventDataLookup::EventList).Field("OtherEventsList", &EventDataLookup::OtherEventsList);
}

void EventDataLookup::OnStart() {
  IsEventAssigned = !EventList.empty();
  IsOtherEventAssigned = !OtherEventsList.empty();
}

const void* EventDataLookup::Find(EventCalenderName event, const std::type_info& type) const {
  return TableOf(EventList, event, type, "Wrong Format: ");
}

const void* EventDataLookup::Find(ZUR_Events event, const std::type_info& type) const {
  DebugClass::DebugNormalMessage("GetEventData-OtherEvent: ", EnumName(event));
  return TableOf(OtherEventsList, event, type, "Wrong Format-OtherEvents: ");
}
