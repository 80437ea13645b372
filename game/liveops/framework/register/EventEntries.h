#pragma once

#include "game/core/store/StoredEntries.h"

struct LiveEvent;

// What an event has stored of the player, by its row in the register.
struct EventEntries : StoredEntries {
  static void Describe(Description<EventEntries>& type) { type.Base<StoredEntries>(); }

  static bool IsOf(const LiveEvent& event, const std::string& key);
  static EventEntries Of(const LiveEvent& event);

  // In place of all that the event has stored.
  void StoreAs(const LiveEvent& event) const;
  // Whatever else a foreign text has brought.
  void KeepThoseOf(const LiveEvent& event);
};
