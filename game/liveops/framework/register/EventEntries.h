#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/objects/Description.h"

struct LiveEvent;

// Some of the player's entries in the store, with their values.
struct EventEntries {
  static void Describe(Description<EventEntries>& type);

  // Whether the event has stored it of the player, by its row in the register.
  static bool IsOf(const LiveEvent& event, const std::string& key);
  static EventEntries Of(const LiveEvent& event);
  static EventEntries Stored(const std::function<bool(const std::string&)>& isOne);

  void Store() const;
  // In place of all that the event has stored.
  void StoreAs(const LiveEvent& event) const;
  void DeleteFromStore() const;
  // Whatever else a foreign text has brought.
  void KeepThoseOf(const LiveEvent& event);

  // 0, and the empty text, for what is not there.
  int Number(std::string_view key) const;
  std::string Text(std::string_view key) const;
  bool IsEmpty() const { return numbers.empty() && fractions.empty() && texts.empty(); }
  bool operator==(const EventEntries&) const = default;

  std::map<std::string, int, std::less<>> numbers;
  std::map<std::string, float, std::less<>> fractions;
  std::map<std::string, std::string, std::less<>> texts;
};
