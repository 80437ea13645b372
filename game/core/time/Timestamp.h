#pragma once

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"

// The clock of timers, lives and quests, in whole Unix seconds: a server time that was once handed over, plus the
// device's seconds since. Without such a reference it is the events' clock, which setting the device's does not move.
namespace Timestamp {

inline constexpr char timeCheckKey[] = "timestampRef";

// Server and device have moved apart by the threshold or more: by how many seconds, and the number of jumps so far.
extern Event<int64_t, int> OnTimeJump;

DateTime GetServerDateTime();
int64_t GetServerTimeInSeconds();
int64_t GetServerTimeInMilliseconds();
// The device's UTC clock.
int64_t GetLocalTime();

// The reference; 0 while there is none.
int64_t enterTime();
void SetEnterTime(int64_t time);
int64_t GetEnterTimeInSeconds();
int64_t GetEnterTimeInMilliseconds();

// The first call of a run takes and stores the reference; later ones only look for jumps.
void UpdateServerTime(int64_t time);
int64_t TimeJumpThreshold();
void SetTimeJumpThreshold(int64_t seconds);

}  // namespace Timestamp

struct ServiceCheatHandler {
  std::function<bool(const std::string&)> ServiceCheatPredicate;
};
