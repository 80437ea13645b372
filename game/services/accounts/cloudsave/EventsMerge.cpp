#include "game/services/accounts/cloudsave/EventsMerge.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/store/StoredEntries.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

int takenRecords = 0;

std::string FieldOf(const std::string& event) { return ProgressDocuments::EventMarker + event; }

// Some keys of events are also fields of their own, and their document may arrive before the event's record. Returns
// all of these as one record; each event picks its own keys.
std::string EntriesIn(const Fields& document) {
  StoredEntries entries;
  for (const SavedValues::Value& value : SavedValues::All()) {
    const auto field = document.find(value.Field());
    if (value.merge != SavedValues::WithItsRound || field == document.end()) continue;
    if (value.place.isText) {
      entries.texts[value.key] = field->second.Text();
    } else if (SavedValues::IsCount(field->second)) {
      entries.numbers[value.key] = field->second.Int();
    }
  }
  return Json::Write(entries);
}

}  // namespace

// If the player has made no progress, writes the known record again. Otherwise the points of simulated rivals alone
// would look like news to other devices.
void EventsMerge::AddTo(Fields& otherStrings) {
  const EventPeriodsPort& events = EventPeriodsPort::Get();
  for (const auto& [event, record] : events.Records(false)) {
    const std::string known = LastSync::TextOf(FieldOf(event));
    otherStrings[FieldOf(event)] = known.empty() || events.HasChanged(event, known) ? record : known;
  }
}

void EventsMerge::AddCountingTo(Fields& otherInts) {
  for (const auto& [event, record] : EventPeriodsPort::Get().Records(true)) otherInts[FieldOf(event)] = record;
}

bool EventsMerge::HasUnsaved() {
  const EventPeriodsPort& events = EventPeriodsPort::Get();
  return std::ranges::any_of(events.Records(false), [&](const auto& own) {
    const std::string known = LastSync::TextOf(FieldOf(own.first));
    return own.second != known && events.HasChanged(own.first, known);
  });
}

void EventsMerge::Merge(const std::vector<Fields>& documents) {
  for (const bool areCounting : {false, true}) {
    for (const auto& [event, own] : EventPeriodsPort::Get().Records(areCounting)) {
      const std::string known = LastSync::TextOf(FieldOf(event));
      bool hasRecord = !known.empty();
      const auto join = [&](const std::string& theirs) {
        takenRecords += EventPeriodsPort::Get().Merge(event, theirs, known);
      };
      for (const Fields& document : documents) {
        const auto record = document.find(FieldOf(event));
        if (record == document.end()) continue;
        hasRecord = true;
        join(record->second.Text());
      }
      if (!hasRecord) std::ranges::for_each(documents, join, &EntriesIn);
    }
  }
}

int EventsMerge::CountTaken() { return takenRecords; }
