#include "game/services/accounts/cloudsave/EventsMerge.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

namespace {

int takenRecords = 0;

std::string FieldOf(const std::string& event) { return ProgressDocuments::EventMarker + event; }

}  // namespace

// One that is as far as in the copy stays as it is there, or the rivals' points alone would be news to other devices.
void EventsMerge::AddTo(Fields& otherStrings) {
  const EventPeriodsPort& events = EventPeriodsPort::Get();
  for (const auto& [event, record] : events.Records(false)) {
    const std::string known = KnownCopy::Look(FieldOf(event));
    otherStrings[FieldOf(event)] = known.empty() || events.HasChanged(event, known) ? record : known;
  }
}

void EventsMerge::AddCountingTo(Fields& otherInts) {
  for (const auto& [event, record] : EventPeriodsPort::Get().Records(true)) otherInts[FieldOf(event)] = record;
}

bool EventsMerge::HasUnsaved() {
  const EventPeriodsPort& events = EventPeriodsPort::Get();
  return std::ranges::any_of(events.Records(false), [&](const auto& own) {
    const std::string known = KnownCopy::Look(FieldOf(own.first));
    return own.second != known && events.HasChanged(own.first, known);
  });
}

void EventsMerge::Join(const std::vector<Fields>& documents) {
  for (const Fields& document : documents) {
    for (const auto& [field, value] : document) {
      if (!field.starts_with(ProgressDocuments::EventMarker)) continue;
      const std::string event = field.substr(std::string_view(ProgressDocuments::EventMarker).size());
      takenRecords += EventPeriodsPort::Get().Join(event, value.Text(), KnownCopy::Look(field));
    }
  }
}

int EventsMerge::CountTaken() { return takenRecords; }
