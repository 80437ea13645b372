#pragma once

#include <map>
#include <string>

#include "engine/files/Preferences.h"
#include "game/liveops/framework/register/LiveEvents.h"

// The whole store of a device, to be put back later in the same game.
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
    if (event.reread) event.reread();
  }
}
