#pragma once

#include <map>
#include <string>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/RoundBook.h"

// All entries of a device's local store. Restore puts them back later in the same game.
using Snapshot = std::map<std::string, Preferences::Value>;

inline Snapshot TakeSnapshot() {
  Snapshot snapshot;
  for (const std::string& key : Preferences::Keys()) snapshot.emplace(key, *Preferences::Get(key));
  return snapshot;
}

inline void Restore(const Snapshot& snapshot) {
  for (const std::string& key : Preferences::Keys()) {
    if (!snapshot.contains(key)) Preferences::Delete(key);
  }
  for (const auto& [key, value] : snapshot) Preferences::Set(key, value);
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.reload) event.reload();
  }
}

// Converts the stored rounds of all events to the format of version 1.1, which a player may update from. That version
// didn't store when the game had left a round. Rounds that are shared with the player's other devices were in a second
// list, "_EndedRounds". If the server had told the time (`isTimeKnown`), the rounds before the present one were only in
// that second list.
inline void StoreRoundsAsBefore(bool isTimeKnown) {
  for (const LiveEvent& event : LiveEvents::All()) {
    const std::string key = Concat(EnumName(event.id), "_LeftRounds");
    const std::string endedKey = Concat(EnumName(event.id), "_EndedRounds");
    auto rounds = Json::Read<RoundBook::List>(SPrefs::GetString(key));
    if (!rounds || SPrefs::HasKey(endedKey)) continue;
    if (RoundBook::AreShared(event)) SPrefs::SetString(endedKey, Json::Write(*rounds));
    const auto isEarlier = [&](const EventEntries& round) {
      return event.standing(round).round < event.standing(EventEntries::Of(event)).round;
    };
    if (isTimeKnown && event.standing) std::erase_if(*rounds, isEarlier);
    SPrefs::SetString(key, Json::Write(*rounds));
  }
}
