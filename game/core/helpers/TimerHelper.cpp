/*
 * Measures named stretches of time and collects them for a report. StartTimer stores a start in
 * tables that all functions here share, EndTimer turns it into elapsed seconds, and the getters
 * read the result. The parts of a stopwatch have tables of their own, under "key.subKey", and
 * GetTimesAsExtra gathers them again by that prefix.
 */
#include "game/core/helpers/TimerHelper.h"

#include <map>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"

namespace {

using Times = std::map<std::string, double>;

struct Tables {
  Times StartTimerDict;
  Times ElapsedTimeDict;
  std::map<std::string, int> FinishCountDict;
  Times SubStartTimerDict;
  Times SubElapsedTimeDict;
  Times TimeStampDict;
};
Tables tables;

Times DetailsOf(const std::string& key) {
  // The dot matters: with the key "Load", the prefix "Load." doesn't take the parts of "Loader".
  const std::string prefix = key + ".";
  Times details;
  double total = 0;
  for (const auto& [name, seconds] : tables.SubElapsedTimeDict) {
    if (!name.starts_with(prefix)) continue;
    details[Strings::Replace(name, prefix, "")] = seconds;
    total += seconds;
  }
  // Leaves before "_Total" is added, so that GetTimesAsExtra can tell by the empty map that there
  // is nothing to show.
  if (details.empty()) return details;
  details["_Total"] = total;
  details["_FinishCount"] = tables.FinishCountDict[key];
  return details;
}

}  // namespace

namespace TimerHelper {

void StartTimer(const std::string& key, const std::string& subKey) {
  tables.StartTimerDict.try_emplace(key, Clock::SinceStart());
  if (!subKey.empty()) tables.SubStartTimerDict.try_emplace(key + "." + subKey, Clock::SinceStart());
}

void EndTimer(const std::string& key, const std::string& subKey) {
  const double now = Clock::SinceStart();
  if (const auto start = tables.StartTimerDict.find(key); start != tables.StartTimerDict.end()) {
    double& elapsed = tables.ElapsedTimeDict[key];
    elapsed = (subKey.empty() ? elapsed : 0) + now - start->second;
    if (subKey.empty()) tables.StartTimerDict.erase(start);
    ++tables.FinishCountDict[key];
  }
  if (subKey.empty()) return;
  // Taking the start out means that a second EndTimer without a new start adds nothing. The runs
  // of a part add up: 2 s and then 3 s store 5 s.
  if (const auto start = tables.SubStartTimerDict.extract(key + "." + subKey)) {
    tables.SubElapsedTimeDict[start.key()] += now - start.mapped();
  }
}

void MarkTime(const std::string& key) { tables.TimeStampDict[key] = Clock::SinceStart(); }

float GetFinishedTimerInfo(const std::string& key, bool clear) {
  if (key.empty()) return 0;
  const float seconds = std::max(GetElapsedTime(key), 0.0f);
  // Just the stored time goes. A running start, the parts and the finish count stay.
  if (clear) tables.ElapsedTimeDict.erase(key);
  return seconds;
}

float GetElapsedTime(const std::string& key) {
  const auto found = tables.ElapsedTimeDict.find(key);
  return found == tables.ElapsedTimeDict.end() ? -1 : float(found->second);
}

Json::Node GetTimesAsExtra(const std::vector<std::string>& prefixes) {
  Json::Node result = Json::ToNode(tables.ElapsedTimeDict);
  for (const std::string& prefix : prefixes) {
    if (const Times details = DetailsOf(prefix); !details.empty())
      result.Set(prefix + "_Details", Json::ToNode(details));
  }
  if (!tables.TimeStampDict.empty()) result.Set("markedTimes", Json::ToNode(tables.TimeStampDict));
  return result;
}

void Clear() { tables = {}; }

}  // namespace TimerHelper
