#pragma once

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"

// The clock of lives, quests and other countdowns, in whole seconds. It shows the same time as GameUtilities::Now. Only
// if somebody has called UpdateServerTime, it shows that time plus the device's seconds since then. The game never
// calls it.
namespace Timestamp {

inline constexpr char timeCheckKey[] = "timestampRef";

// Raised by UpdateServerTime when the server's and the device's clock have moved apart by the threshold or more. Tells
// by how many seconds, and how many such jumps there were.
extern Event<int64_t, int> OnTimeJump;

DateTime GetServerDateTime();
int64_t GetServerTimeInSeconds();
int64_t GetServerTimeInMilliseconds();
// Returns the time of the device's clock, in UTC.
int64_t GetLocalTime();

// These four return or set the server's time that UpdateServerTime has stored. It is 0 if there is none.
int64_t enterTime();
void SetEnterTime(int64_t time);
int64_t GetEnterTimeInSeconds();
int64_t GetEnterTimeInMilliseconds();

// The first call in a process stores the time, and the clock goes by it from then on. Later calls only look for jumps.
void UpdateServerTime(int64_t time);
int64_t TimeJumpThreshold();
void SetTimeJumpThreshold(int64_t seconds);

}  // namespace Timestamp

struct ServiceCheatHandler {
  std::function<bool(const std::string&)> ServiceCheatPredicate;
};
