/*
 * Holds what a test wants the cloud to do: be offline, answer late, have another clock, fail
 * certain operations or return certain remote values. The setters only note this and return the
 * object, so that calls can be chained, and the cloud's classes read it through the getters and
 * TakeFailure. Seeds and Peek instead act on the store at once, through a client without a user.
 */
#include "engine/cloud/FakeCloud.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentStore.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"

namespace {

PerApp<FakeCloud> current;

DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

}  // namespace

FakeCloud& FakeCloud::Current() { return *current; }

// An absolute path replaces the project's folder when the two are joined. A missing file is
// reported, and the chain of calls goes on.
FakeCloud& FakeCloud::Seed(const std::filesystem::path& file) {
  if (const std::optional<std::string> text = ReadWholeFile(Setup::ProjectFolder() / file)) {
    AddSeed(*text, file.string());
  } else {
    Fault::Report(Concat(file.string(), ": no such seed"));
  }
  return *this;
}

FakeCloud& FakeCloud::SeedText(std::string_view json) {
  AddSeed(json, "seed");
  return *this;
}

// What ReadSeed returns is committed even if it found a problem. The problem and a failed commit
// are reported separately.
void FakeCloud::AddSeed(std::string_view json, std::string_view origin) {
  std::string problem;
  const auto result = Operator().CommitNow(ReadSeed(json, origin, CloudServices::Current().ServerTime(), problem));
  if (!problem.empty()) Fault::Report(problem);
  if (result != CloudResult::Done) Fault::Report(Concat(origin, ": the store did not take it"));
}

Document FakeCloud::Peek(const std::string& path) { return Operator().ReadNow(path); }

DocumentClient& FakeCloud::Other(std::string user) { return CloudServices::Current().OtherClient(std::move(user)); }

FakeCloud& FakeCloud::GoOffline() {
  offline = true;
  return *this;
}

FakeCloud& FakeCloud::GoOnline() {
  offline = false;
  return *this;
}

FakeCloud& FakeCloud::FailNext(std::string_view operation, int count, CloudResult result) {
  static const std::vector<std::string> kOperations = {"Start",   "Get",    "Set",    "Merge",    "Update",
                                                       "Create",  "Delete", "Batch",  "Transact", "AddPlayer",
                                                       "AskTime", "Do",     "Listen", "Fetch",    "SignIn"};
  if (std::ranges::count(kOperations, operation) == 0) {
    Fault::Report(Concat("FailNext: no operation \"", operation, "\"", Strings::Suggestion(operation, kOperations)));
  }
  // Replaces what was planned for this operation before; the counts don't add up. An unknown name
  // is noted too, after the report.
  failures[std::string(operation)] = {count, result};
  return *this;
}

FakeCloud& FakeCloud::SetDelay(float seconds) {
  delay = seconds;
  return *this;
}

FakeCloud& FakeCloud::SetServerAhead(double seconds) {
  serverAhead = seconds;
  return *this;
}

FakeCloud& FakeCloud::SetRemoteValue(std::string key, std::string value) {
  remoteValues[std::move(key)] = std::move(value);
  return *this;
}

std::vector<TelemetryEntry> FakeCloud::Reported() const {
  const auto* local = dynamic_cast<LocalTelemetry*>(CloudServices::Current().GetTelemetry().get());
  if (!local) return {};
  return {local->Entries().begin(), local->Entries().end()};
}

// Each call uses up one planned failure. After FailNext("Get", 2), two calls for "Get" return the
// result and the third returns nullopt.
std::optional<CloudResult> FakeCloud::TakeFailure(std::string_view operation) {
  const auto failure = failures.find(operation);
  if (failure == failures.end() || failure->second.count <= 0) return std::nullopt;
  --failure->second.count;
  return failure->second.result;
}
