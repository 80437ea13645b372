#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "game/ports/Port.h"

// What the player's account asks about the live events. It must know to which round a stored score belongs, and it
// merges the progress of the player's devices. A round is one run of an event: a day, a week, a pass's month.
class EventPeriodsPort : public Port<EventPeriodsPort> {
 public:
  // True if `time`, in ticks, is in the event's present round.
  virtual bool CheckEvent_LastupdateTime(std::string_view /*eventKeyName*/, int64_t /*time*/) const { return false; }
  // True if both times, in ticks, are in the same round of the event.
  virtual bool IsOfOneRound(std::string_view /*eventKeyName*/, int64_t /*one*/, int64_t /*other*/) const {
    return false;
  }
  // Returns how many days a round lasts.
  virtual int GetEventInterval(std::string_view /*eventKeyName*/) const { return 0; }
  // Pays the prizes that the player has reached but not claimed. Call this before another player takes over this
  // device.
  virtual void PayBeforeLeaving() {}
  // Returns what the player's devices share about the events: one record for each event, by name. `areCounting` selects
  // the events that have no goals and only count, such as the passes. Otherwise returns all others.
  virtual std::map<std::string, std::string> Records(bool /*areCounting*/) const { return {}; }
  // True if the player has made progress since `known`, the event's record after the last sync.
  virtual bool HasChanged(const std::string& /*event*/, const std::string& /*known*/) const { return false; }
  // Merges the record of another device. `known` is the event's record after the last sync. Returns true if a running
  // event must reload its record.
  virtual bool Merge(const std::string& /*event*/, const std::string& /*theirs*/, const std::string& /*known*/) {
    return false;
  }
  // Marks the prizes that these records have reached as claimed, without paying them. This also changes other stored
  // data, so the caller must restore the store afterwards.
  virtual void NoteReached(const std::map<std::string, std::string>& /*records*/) {}
  // Deletes what all events have stored, because the player was deleted. Pays nothing.
  virtual void ForgetAllEvents() {}
  // Ends the events of the player's team for the player, who leaves it. Pays the prizes that the player has reached
  // there.
  virtual void ResetTeamEvents() {}
};
