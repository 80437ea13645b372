/*
 * Turns each call of the telemetry interface into one TelemetryEntry and passes it to the virtual
 * Record, which decides where it goes. LocalTelemetry appends it to the journal file as a line of
 * JSON and also keeps it in memory. The crash keys are the state shared between calls: SetCrashKey
 * stores them, and ReportError copies all of them into its entry, so a key must be set before the
 * error that it should explain.
 */
#include "engine/cloud/Telemetry.h"

#include "engine/cloud/FieldJson.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"

namespace {

using Kind = TelemetryEntry::Kind;

constexpr size_t kMaxEntries = 2000;

std::string JournalLine(const TelemetryEntry& entry) {
  // Indexed by the value of Kind, so the names must stand in the order of the enum. The assertion
  // notices a missing name, but not two that are swapped.
  static constexpr const char* kKinds[] = {"event", "progression", "crash-key", "crash-log", "error"};
  static_assert(std::size(kKinds) == size_t(Kind::Error) + 1);
  std::vector<std::string> parameters;
  // Keys and names go through Json::Node, which adds the quotes and escapes what JSON doesn't
  // allow in a string.
  for (const auto& [key, value] : entry.parameters)
    parameters.push_back(Concat(Json::Node(key).ToText(), ":", FieldJson::Write(value).ToText()));
  return Concat(R"({"time":")", Clock::Utc().ToText(), R"(","kind":")", kKinds[int(entry.kind)], R"(","name":)",
                Json::Node(entry.name).ToText(), R"(,"parameters":{)", Strings::Join(parameters, ","), "}}\n");
}

}  // namespace

FieldValue TelemetryEntry::operator[](std::string_view parameter) const {
  // If a parameter was given twice, the first one counts.
  for (const auto& [key, value] : parameters) {
    if (key == parameter) return value;
  }
  return {};
}

void Telemetry::LogEvent(std::string name, TelemetryParameters parameters) {
  Record({Kind::Event, std::move(name), std::move(parameters)});
}

void Telemetry::LogProgression(ProgressionStep step, std::string area, std::string stage, FieldValue value) {
  TelemetryEntry entry{Kind::Progression, EnumName(step), {{"area", std::move(area)}, {"stage", std::move(stage)}}};
  if (!value.IsNull()) entry.parameters.emplace_back("value", std::move(value));
  Record(std::move(entry));
}

void Telemetry::SetCrashKey(std::string key, FieldValue value) {
  // Copies both, because the next statement moves them into the entry.
  crashKeys[key] = value;
  Record({Kind::CrashKey, std::move(key), {{"value", std::move(value)}}});
}

void Telemetry::AddCrashLog(std::string line) { Record({Kind::CrashLog, std::move(line)}); }

void Telemetry::ReportError(std::string message) {
  Record({Kind::Error, std::move(message), {crashKeys.begin(), crashKeys.end()}});
}

void LocalTelemetry::Record(TelemetryEntry entry) {
  // The size is checked before the line is added, so the journal can exceed the limit by part of
  // one line.
  if (UserFiles::Size(kJournal) >= kJournalBytes) UserFiles::Move(kJournal, Concat(kJournal, ".old"));
  UserFiles::Append(kJournal, JournalLine(entry));
  // Makes room first, so the deque doesn't grow beyond kMaxEntries. The oldest entry goes.
  if (entries.size() == kMaxEntries) entries.pop_front();
  entries.push_back(std::move(entry));
}
