#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Tracked.h"

NAMED_ENUM(ProgressionStep, Started, Completed, Failed);

// Keeps the order in which the parameters are given: {{"level", 12}, {"booster", "hammer"}}.
using TelemetryParameters = std::vector<std::pair<std::string, FieldValue>>;

struct TelemetryEntry {
  enum class Kind { Event, Progression, CrashKey, CrashLog, Error };

  // Returns null if there is no such parameter.
  FieldValue operator[](std::string_view parameter) const;

  Kind kind;
  std::string name;
  TelemetryParameters parameters;
};

// Records what happens in the game, for statistics and error reports: Cloud::GetTelemetry()->LogEvent("LevelWin",
// {{"level", 12}}).
class Telemetry : public Tracked {
 public:
  void LogEvent(std::string name, TelemetryParameters parameters = {});
  // Records an event with the name of the step, and with the parameters "area", "stage" and, unless it is null,
  // "value".
  void LogProgression(ProgressionStep step, std::string area, std::string stage, FieldValue value = {});
  // Sets a value that later error reports contain. Also records it at once, with the parameter "value".
  void SetCrashKey(std::string key, FieldValue value);
  // Records a line that helps to understand the next error report.
  void AddCrashLog(std::string line);
  // Reports an error that has not ended the game. The parameters are the present crash keys.
  void ReportError(std::string message);

 protected:
  virtual void Record(TelemetryEntry entry) = 0;

 private:
  Fields crashKeys;
};

// Keeps the last entries in memory, and adds all to a file of JSON lines in the data folder. Sends nothing.
class LocalTelemetry final : public Telemetry {
 public:
  // When the file has kJournalBytes, it is renamed to "<name>.old", and a new one begins.
  static constexpr char kJournal[] = "analytics/events.jsonl";
  static constexpr int64_t kJournalBytes = 512 * 1024;

  const std::deque<TelemetryEntry>& Entries() const { return entries; }

 private:
  void Record(TelemetryEntry entry) override;

  std::deque<TelemetryEntry> entries;
};
