#include "game/liveops/framework/register/EventEntries.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

void EventEntries::Describe(Description<EventEntries>& type) {
  type.Field("numbers", &EventEntries::numbers)
      .Field("fractions", &EventEntries::fractions)
      .Field("texts", &EventEntries::texts);
}

bool EventEntries::IsOf(const LiveEvent& event, const std::string& key) {
  return (event.schedule && CheckEventActivateDeActivate::IsPlayersEntry(event.schedule, key)) ||
         std::ranges::count(event.keys, key) > 0 ||
         std::ranges::any_of(event.furtherKeys, [&](const char* start) { return key.starts_with(start); });
}

EventEntries EventEntries::Of(const LiveEvent& event) {
  return Stored([&](const std::string& key) { return IsOf(event, key); });
}

EventEntries EventEntries::Stored(const std::function<bool(const std::string&)>& isOne) {
  EventEntries stored;
  for (const std::string& key : Preferences::Keys()) {
    if (!isOne(key)) continue;
    const Preferences::Value value = *Preferences::Get(key);
    if (const auto* const number = std::get_if<int32_t>(&value)) stored.numbers[key] = *number;
    if (const auto* const fraction = std::get_if<float>(&value)) stored.fractions[key] = *fraction;
    if (const auto* const text = std::get_if<std::string>(&value)) stored.texts[key] = *text;
  }
  return stored;
}

void EventEntries::Store() const {
  const auto set = [](const auto& entries) {
    for (const auto& [key, value] : entries) Preferences::Set(key, value);
  };
  set(numbers);
  set(fractions);
  set(texts);
}

void EventEntries::StoreAs(const LiveEvent& event) const {
  Of(event).DeleteFromStore();
  Store();
  if (event.reread) event.reread();
}

void EventEntries::DeleteFromStore() const {
  const auto remove = [](const auto& entries) {
    for (const auto& [key, value] : entries) Preferences::Delete(key);
  };
  remove(numbers);
  remove(fractions);
  remove(texts);
}

void EventEntries::KeepThoseOf(const LiveEvent& event) {
  const auto isForeign = [&](const auto& entry) { return !IsOf(event, entry.first); };
  std::erase_if(numbers, isForeign);
  std::erase_if(fractions, isForeign);
  std::erase_if(texts, isForeign);
}

int EventEntries::Number(std::string_view key) const {
  const auto entry = numbers.find(key);
  return entry == numbers.end() ? 0 : entry->second;
}

std::string EventEntries::Text(std::string_view key) const {
  const auto entry = texts.find(key);
  return entry == texts.end() ? std::string() : entry->second;
}
