/*
 * Fills the cloud's store with documents and holds the conditions that a caller stages: no
 * connection, coming failures, a delay, a server clock that runs ahead, and remote values. Seeds
 * are written and documents peeked at through one client that is made without a user, while Other
 * gives a client for a named one. The setters just store their value and return the object, so
 * that calls can be chained. A staged failure waits in `failures` until TakeFailure is asked for
 * that operation and uses it up.
 */
#include "engine/cloud/StagedCloud.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentStore.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"

namespace {

PerApp<StagedCloud> current;

DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

}  // namespace

StagedCloud& StagedCloud::Current() { return *current; }

StagedCloud& StagedCloud::Seed(const std::filesystem::path& file) {
  // The path is relative to the project folder. An absolute one replaces that folder, as operator/
  // does for paths.
  if (const std::optional<std::string> text = ReadWholeFile(Setup::ProjectFolder() / file)) {
    Plant(*text, file.string());
  } else {
    Fault::Report(Concat(file.string(), ": no such seed"));
  }
  return *this;
}

StagedCloud& StagedCloud::SeedText(std::string_view json) {
  Plant(json, "seed");
  return *this;
}

// ReadSeed fills in `problem` while the argument is made, so it is known by the time the commit
// returns. What could be read is committed before the problem is reported, and one seed can lead
// to both reports.
void StagedCloud::Plant(std::string_view json, std::string_view origin) {
  std::string problem;
  const auto result = Operator().CommitNow(ReadSeed(json, origin, CloudServices::Current().ServerTime(), problem));
  if (!problem.empty()) Fault::Report(problem);
  if (result != CloudResult::Done) Fault::Report(Concat(origin, ": the store did not take it"));
}

Document StagedCloud::Peek(const std::string& path) { return Operator().ReadNow(path); }

DocumentClient& StagedCloud::Other(std::string user) { return CloudServices::Current().OtherClient(std::move(user)); }

StagedCloud& StagedCloud::GoOffline() {
  offline = true;
  return *this;
}

StagedCloud& StagedCloud::GoOnline() {
  offline = false;
  return *this;
}

// Replaces what was staged for this operation instead of adding to it: 3 failures of "Set"
// followed by 1 leave 1, not 4. The list of names is there to catch misspellings, because an
// unknown name would wait in `failures` without an effect.
StagedCloud& StagedCloud::FailNext(std::string_view operation, int count, CloudResult result) {
  static const std::vector<std::string> kOperations = {"Start",   "Get",    "Set",    "Merge",    "Update",
                                                       "Create",  "Delete", "Batch",  "Transact", "AddPlayer",
                                                       "AskTime", "Do",     "Listen", "Fetch",    "SignIn"};
  if (std::ranges::count(kOperations, operation) == 0) {
    Fault::Report(Concat("FailNext: no operation \"", operation, "\"", Strings::Suggestion(operation, kOperations)));
  }
  failures[std::string(operation)] = {count, result};
  return *this;
}

StagedCloud& StagedCloud::SetDelay(float seconds) {
  delay = seconds;
  return *this;
}

StagedCloud& StagedCloud::SetServerAhead(double seconds) {
  serverAhead = seconds;
  return *this;
}

StagedCloud& StagedCloud::SetRemoteValue(std::string key, std::string value) {
  remoteValues[std::move(key)] = std::move(value);
  return *this;
}

// Returns a copy, which later records don't change. It is empty if the present telemetry is not a
// LocalTelemetry, and it lacks entries that the telemetry has already dropped from memory.
std::vector<TelemetryEntry> StagedCloud::Reported() const {
  const auto* local = dynamic_cast<LocalTelemetry*>(CloudServices::Current().Reports().get());
  if (!local) return {};
  return {local->Entries().begin(), local->Entries().end()};
}

// Each call that returns a result uses up one failure. With a count of 2, the first two calls
// return the result and the third nullopt. The entry then stays in the map with a count of 0.
std::optional<CloudResult> StagedCloud::TakeFailure(std::string_view operation) {
  const auto failure = failures.find(operation);
  if (failure == failures.end() || failure->second.count <= 0) return std::nullopt;
  --failure->second.count;
  return failure->second.result;
}
