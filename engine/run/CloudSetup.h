#pragma once

#include <filesystem>
#include <memory>
#include <string>

class Accounts;
class Documents;
class RemoteConfig;
class Telemetry;

// Each service that is none here is the embedded one.
struct CloudSetup {
  std::shared_ptr<Documents> documents;
  std::shared_ptr<RemoteConfig> remoteConfig;
  std::shared_ptr<Accounts> accounts;
  std::shared_ptr<Telemetry> telemetry;
  // Of the embedded store; games that name the same one play together. Empty: cloud/documents.db in the data folder.
  std::filesystem::path documentFile;
  // The address of a server that keeps the documents instead.
  std::string server;
};
