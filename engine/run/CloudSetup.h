#pragma once

#include <filesystem>
#include <memory>
#include <string>

class Accounts;
class Documents;
class RemoteConfig;
class Telemetry;

// The cloud services of an App. If one is null, the engine creates its own, which keeps its data on this device. If
// `server` is set, that server keeps the documents and accounts instead.
struct CloudSetup {
  std::shared_ptr<Documents> documents;
  std::shared_ptr<RemoteConfig> remoteConfig;
  std::shared_ptr<Accounts> accounts;
  std::shared_ptr<Telemetry> telemetry;
  // The database file of the documents on this device. Games that use the same file play together. If empty, it is
  // cloud/documents.db in the data folder.
  std::filesystem::path documentFile;
  // The address of a server, such as `./serve` starts. Empty if the game plays without a server.
  std::string server;
};
