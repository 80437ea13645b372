#pragma once

#include <filesystem>

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Telemetry.h"

// Lets a test control the cloud. All functions also work before Cloud::Start.
class FakeCloud {
 public:
  static FakeCloud& Current();

  // Stores the documents of a seed before it returns, without checking the rules. README.md explains seeds. A relative
  // path starts at the project's folder.
  FakeCloud& Seed(const std::filesystem::path& file);
  FakeCloud& SeedText(std::string_view json);
  // Returns the document as it is stored now.
  Document Peek(const std::string& path);
  // Returns the client of another player: Other("player2").At("teams/12").Merge(..).
  DocumentClient& Other(std::string user);

  // Makes the cloud unreachable, even if the device is online.
  FakeCloud& GoOffline();
  FakeCloud& GoOnline();
  // Makes the next `count` calls of `operation` return `result` without doing anything. The operations are Start, Get,
  // Set, Merge, Update, Create, Delete, Batch, Transact, Do, AddPlayer, AskTime, Listen, Fetch and SignIn.
  FakeCloud& FailNext(std::string_view operation, int count = 1, CloudResult result = CloudResult::Failed);
  void FailNoMore() { failures.clear(); }
  // Delays the answers of the cloud by so many seconds.
  FakeCloud& SetDelay(float seconds);
  // Sets how many seconds the server's clock is ahead of the device's. Negative for a player who has set the device's
  // clock forward.
  FakeCloud& SetServerAhead(double seconds);

  // Sets a value that LocalRemoteConfig returns at the next Fetch.
  FakeCloud& SetRemoteValue(std::string key, std::string value);
  // Returns what LocalTelemetry has recorded, oldest first.
  std::vector<TelemetryEntry> Reported() const;

  // The functions below are for the classes of the cloud, not for tests.
  bool IsOffline() const { return offline; }
  std::optional<CloudResult> TakeFailure(std::string_view operation);
  float Delay() const { return delay; }
  double ServerAhead() const { return serverAhead; }
  const std::map<std::string, std::string>& RemoteValues() const { return remoteValues; }

 private:
  struct Failure {
    int count = 0;
    CloudResult result = CloudResult::Failed;
  };

  void AddSeed(std::string_view json, std::string_view origin);

  bool offline = false;
  std::map<std::string, Failure, std::less<>> failures;
  float delay = 0;
  double serverAhead = 0;
  std::map<std::string, std::string> remoteValues;
};
