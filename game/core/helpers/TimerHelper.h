#pragma once

#include <string>
#include <vector>

#include "engine/json/Node.h"

// Named stopwatches in real seconds, for measuring steps.
namespace TimerHelper {

inline constexpr char TIMER_POSTFIX_MANAGER_WAIT[] = "_Wait";
inline constexpr char TIMER_POSTFIX_MANAGER_INIT[] = "_Init";
inline constexpr char TIMER_POSTFIX_MANAGER_READY[] = "_Ready";
inline constexpr char TIMER_POSTFIX_MANAGER_DURATION[] = "_Duration";

// One that runs already keeps its first start.
void StartTimer(const std::string& key, const std::string& subKey = {});
// With a sub-key it ends only the sub-timer, and notes how long the key's own has run so far.
void EndTimer(const std::string& key, const std::string& subKey = {});
void MarkTime(const std::string& key);

// Without a measured time the first gives 0, the second -1.
float GetFinishedTimerInfo(const std::string& key, bool clear = false);
float GetElapsedTime(const std::string& key);
// All measured times, the sub-timers of these keys under key + "_Details", and the marks under "markedTimes".
Json::Node GetTimesAsExtra(const std::vector<std::string>& prefixes = {});

// Forgets everything.
void Clear();

}  // namespace TimerHelper
