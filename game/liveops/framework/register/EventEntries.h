#pragma once

#include "game/core/store/StoredEntries.h"

struct LiveEvent;

// The player's progress in one event, as the entries of the local store that hold it. The event's LiveEvent lists their
// keys.
struct EventEntries : StoredEntries {
  static void Describe(Description<EventEntries>& type) { type.Base<StoredEntries>(); }

  static bool IsOf(const LiveEvent& event, const std::string& key);
  static EventEntries Of(const LiveEvent& event);

  // Deletes what is stored for the event, and stores these entries instead.
  void StoreAs(const LiveEvent& event) const;
  // Drops all entries that don't belong to the event. A record from another device may contain some.
  void KeepThoseOf(const LiveEvent& event);
};
