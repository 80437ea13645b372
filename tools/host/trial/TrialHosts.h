#pragma once

#include <mutex>
#include <optional>

#include "engine/cloud/DocumentStore.h"
#include "engine/cloud/HostedDocuments.h"
#include "engine/files/TempFolder.h"
#include "tools/host/trial/SideProgram.h"

// A PostgreSQL of its own, in a temporary folder and on a free port of this machine; for tests and measurements.
class TrialPostgres {
 public:
  // Copies take themselves for one and the same, as a restored backup of the files would.
  enum class Cluster { Copied, New };

  // With `flush` it waits for the disk, as a real one does.
  explicit TrialPostgres(bool flush = false, std::vector<std::string> moreWords = {}, Cluster = Cluster::Copied);
  ~TrialPostgres() { Crash(); }

  // "initdb" with its folder.
  static std::string Program(const std::string& name);

  std::string Address() const;
  // Ends it without a farewell, so that the next start has to recover.
  void Crash();
  void Start();

 private:
  TempFolder folder;
  bool flush;
  std::vector<std::string> moreWords;
  int port = 0;
  std::optional<SideProgram> process;
};

// On 127.0.0.1.
int FreePort();

// The program of ./serve with the game's own settings, as a process.
class TrialServer {
 public:
  explicit TrialServer(std::string database, std::vector<std::string> moreWords = {});

  // Or what it has said instead.
  const std::string& Address() const { return address; }
  void Kill() { process.reset(); }
  // On the same port.
  void Start();
  // It takes calls, and answers them only when it goes on.
  void Hang() const { process->Stop(); }
  void GoOn() const { process->GoOn(); }

  // The line of a game on the device of that player, whom Enrol enters in the database. Without a name it has a pass,
  // but is no player.
  HostedDocuments::Options ConnectionOf(const std::string& player) const;
  // `since` is when he came to the game.
  std::string SessionTokenOf(const std::string& player, int64_t until, int64_t since = 0) const;
  // What that game would enter him with.
  static NewPlayer EntryOf(const std::string& player);
  CloudResult Enrol(const std::string& player, const std::string& team = "") const { return EnrolAll({player}, team); }
  CloudResult EnrolAll(const std::vector<std::string>& players, const std::string& team = "") const;
  // The way round the server and all rules.
  std::unique_ptr<DocumentStore> OpenDatabase() const;

 private:
  std::string database;
  // What signs the passes. Each look into the database takes a connection, and that is dear.
  mutable std::once_flag asksForKey;
  mutable std::string key;
  std::vector<std::string> moreWords;
  std::string port = "0";
  std::string address;
  std::optional<SideProgram> process;
};
