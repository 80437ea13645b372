#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Tracked.h"

NAMED_ENUM(ProgressionStep, Started, Completed, Failed);

// In the order given: {{"level", 12}, {"booster", "hammer"}}.
using TelemetryParameters = std::vector<std::pair<std::string, FieldValue>>;

struct TelemetryEntry {
  enum class Kind { Event, Progression, CrashKey, CrashLog, Error };

  // Null when there is none of that name.
  FieldValue operator[](std::string_view parameter) const;

  Kind kind;
  std::string name;
  TelemetryParameters parameters;
};

// What the game tells about itself: Cloud::GetTelemetry()->LogEvent("LevelWin", {{"level", 12}}). Nothing answers.
class Telemetry : public Tracked {
 public:
  void LogEvent(std::string name, TelemetryParameters parameters = {});
  // Named after the step, with the parameters "area", "stage" and, unless it is null, "value".
  void LogProgression(ProgressionStep step, std::string area, std::string stage, FieldValue value = {});
  // With the one parameter "value".
  void SetCrashKey(std::string key, FieldValue value);
  // A line that goes with the next report.
  void AddCrashLog(std::string line);
  // A report of something that did not end the game, with the crash keys of this moment as its parameters.
  void ReportError(std::string message);

 protected:
  virtual void Record(TelemetryEntry entry) = 0;

 private:
  Fields crashKeys;
};

// Keeps the last entries in memory and in a journal of JSON lines in the data folder; nothing leaves the machine.
class LocalTelemetry final : public Telemetry {
 public:
  // When it is full it becomes "<name>.old", and a new one begins.
  static constexpr char kJournal[] = "analytics/events.jsonl";
  static constexpr int64_t kJournalBytes = 512 * 1024;

  const std::deque<TelemetryEntry>& Entries() const { return entries; }

 private:
  void Record(TelemetryEntry entry) override;

  std::deque<TelemetryEntry> entries;
};
