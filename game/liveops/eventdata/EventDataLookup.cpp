/*
 * Finds an event's downloader in one of two lists and returns its table as an untyped pointer,
 * which GetEventData casts back. The type check in DataAs is what makes this cast valid.
 */
#include "game/liveops/eventdata/EventDataLookup.h"

#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/liveops/eventdata/EventsDataDownloader.h"

namespace {

// If an event is listed twice, the first entry counts. An event without an entry, a downloader or
// usable data gives null silently, as that is a normal case. Only a filled table of another type
// is logged, because then the caller and the downloader disagree.
template <class Entry, class Name>
const void* TableOf(const std::vector<Entry>& entries, Name event, const std::type_info& type, const char* complaint) {
  const auto entry = std::ranges::find(entries, event, &Entry::EventName);
  if (entry == entries.end() || !entry->controller || !entry->controller->HasUsableData()) return nullptr;
  const void* const table = entry->controller->DataAs(type);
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

// These flags say only that downloaders are listed, not that their sheets have arrived.
// HasUsableData checks that for each event.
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
