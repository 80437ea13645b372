#pragma once

#include <string>
#include <vector>

#include "engine/json/Node.h"

// Named stopwatches, to measure how long the game's steps take. They count real seconds.
namespace TimerHelper {

inline constexpr char TIMER_POSTFIX_MANAGER_WAIT[] = "_Wait";
inline constexpr char TIMER_POSTFIX_MANAGER_INIT[] = "_Init";
inline constexpr char TIMER_POSTFIX_MANAGER_READY[] = "_Ready";
inline constexpr char TIMER_POSTFIX_MANAGER_DURATION[] = "_Duration";

// Starts the stopwatch `key`, and also its part `subKey` if you name one. A stopwatch that is running already keeps its
// start.
void StartTimer(const std::string& key, const std::string& subKey = {});
// Stops the stopwatch `key` and stores its time. If you name a `subKey`, only that part stops. The stopwatch then runs
// on, and the time that it has measured so far is stored too.
void EndTimer(const std::string& key, const std::string& subKey = {});
void MarkTime(const std::string& key);

// These two return the measured seconds. If nothing was measured, the first returns 0, and the second -1.
float GetFinishedTimerInfo(const std::string& key, bool clear = false);
float GetElapsedTime(const std::string& key);
// Returns all measured times. For each key in `prefixes`, the times of its parts are added under key + "_Details". The
// times from MarkTime are under "markedTimes".
Json::Node GetTimesAsExtra(const std::vector<std::string>& prefixes = {});

void Clear();

}  // namespace TimerHelper
