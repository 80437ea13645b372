#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "game/ports/Port.h"

// The live events as the player's account sees them: which period a score in his record is of, what his devices share,
// and that each event pays what it owes before anything of it begins anew or ends.
class EventPeriodsPort : public Port<EventPeriodsPort> {
 public:
  // Whether a time, in ticks, lies in the event's present period.
  virtual bool CheckEvent_LastupdateTime(std::string_view /*eventKeyName*/, int64_t /*time*/) const { return false; }
  // Whether two times, in ticks, lie in the same days of the event.
  virtual bool IsOfOneRound(std::string_view /*eventKeyName*/, int64_t /*one*/, int64_t /*other*/) const {
    return false;
  }
  // In days.
  virtual int GetEventInterval(std::string_view /*eventKeyName*/) const { return 0; }
  // Pays what the events still owe this player, as another one is about to take this device.
  virtual void PayBeforeLeaving() {}
  // What all his devices share of the events: a record of each, by its name; those that count all the time by
  // themselves. One is `known` from the cloud copy.
  virtual std::map<std::string, std::string> Records(bool /*areCounting*/) const { return {}; }
  virtual bool HasChanged(const std::string& /*event*/, const std::string& /*known*/) const { return false; }
  // Takes in another device's record. True when what runs here has read another one.
  virtual bool Merge(const std::string& /*event*/, const std::string& /*theirs*/, const std::string& /*known*/) {
    return false;
  }
  // Claims what the player of those records has reached and not collected: as notes of Payouts, which pay nothing. For
  // whoever puts the store back afterwards.
  virtual void NoteReached(const std::map<std::string, std::string>& /*records*/) {}
  // The player's account ends, or his membership in a team, and with it what the events have stored of it.
  virtual void ForgetAllEvents() {}
  virtual void ResetTeamEvents() {}
};
