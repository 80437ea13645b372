#pragma once

#include <filesystem>

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Telemetry.h"

// A test's hand on the cloud. All of it works before Cloud::Start too.
class FakeCloud {
 public:
  static FakeCloud& Current();

  // Sets the documents of a seed at once, past all rules. A relative file starts at the project's folder.
  FakeCloud& Seed(const std::filesystem::path& file);
  FakeCloud& SeedText(std::string_view json);
  // The document as the store has it now.
  Document Peek(const std::string& path);
  // Another player: Other("player2").At("teams/12").Merge(..).
  DocumentClient& Other(std::string user);

  // The cloud alone is out of reach, whatever the device says.
  FakeCloud& GoOffline();
  FakeCloud& GoOnline();
  // The next `count` calls of that name do nothing and answer `result`: Start, Get, Set, Merge, Update, Create, Delete,
  // Batch, Transact, Do, AddPlayer, AskTime, Listen, Fetch or SignIn.
  FakeCloud& FailNext(std::string_view operation, int count = 1, CloudResult result = CloudResult::Failed);
  void FailNoMore() { failures.clear(); }
  // Answers of the server come so much later.
  FakeCloud& SetDelay(float seconds);
  // How far the server's clock is ahead of the device's; negative for a player who has set his forward.
  FakeCloud& SetServerAhead(double seconds);

  // What the embedded remote configuration gives for this key at the next Fetch.
  FakeCloud& SetRemoteValue(std::string key, std::string value);
  // What the embedded telemetry has been told, oldest first.
  std::vector<TelemetryEntry> Reported() const;

  // For the services.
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
