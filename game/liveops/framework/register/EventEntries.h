#pragma once

#include "game/core/store/StoredEntries.h"

struct LiveEvent;

// The entries in the store that belong to one event's player, as the event's row in the register names them.
struct EventEntries : StoredEntries {
  static void Describe(Description<EventEntries>& type) { type.Base<StoredEntries>(); }

  static bool IsOf(const LiveEvent& event, const std::string& key);
  static EventEntries Of(const LiveEvent& event);

  // Replaces everything that the event has stored.
  void StoreAs(const LiveEvent& event) const;
  // Drops entries of other keys, which a text from another device may contain.
  void KeepThoseOf(const LiveEvent& event);
};
