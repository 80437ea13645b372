#pragma once

#include <mutex>
#include <optional>

#include "engine/cloud/DocumentStore.h"
#include "engine/cloud/HostedDocuments.h"
#include "engine/files/TempFolder.h"
#include "tools/host/trial/SideProgram.h"

// A PostgreSQL server for tests and benchmarks, in a temporary folder and on a free port of this machine.
class TrialPostgres {
 public:
  // Copied: a copy of a prepared cluster, which is faster. All copies have the same system id, like restored backups.
  // New: a new cluster with its own id.
  enum class Cluster { Copied, New };

  // With `flush`, PostgreSQL waits for the disk after each transaction, as on a real server.
  explicit TrialPostgres(bool flush = false, std::vector<std::string> moreWords = {}, Cluster = Cluster::Copied);
  ~TrialPostgres() { Crash(); }

  // Returns the path of one of PostgreSQL's programs, such as "initdb".
  static std::string Program(const std::string& name);

  std::string Address() const;
  // Ends PostgreSQL at once. The next start has to recover the database, as after a crash.
  void Crash();
  void Start();

 private:
  TempFolder folder;
  bool flush;
  std::vector<std::string> moreWords;
  int port = 0;
  std::optional<SideProgram> process;
};

// Returns a free port on 127.0.0.1.
int FreePort();

// Runs the program that ./serve starts as a process of its own. It uses the settings and rules in content/settings/, as
// a real server does.
class TrialServer {
 public:
  explicit TrialServer(std::string database, std::vector<std::string> moreWords = {});

  // The server's address. If the server hasn't started, this is its error message.
  const std::string& Address() const { return address; }
  void Kill() { process.reset(); }
  // Starts the server again, on the same port.
  void Start();
  // The server still accepts connections, but answers only after `GoOn`.
  void Hang() const { process->Stop(); }
  void GoOn() const { process->GoOn(); }

  // Returns the options for a game's connection, from the device of this player. Call `Enrol` first. With an empty name
  // the device has a session token, but no player.
  HostedDocuments::Options ConnectionOf(const std::string& player) const;
  // Returns a session token for the player's device and account. It is valid until the Unix second `until`.
  std::string SessionTokenOf(const std::string& player, int64_t until) const;
  // Returns what the player's game would send to register the player.
  static NewPlayer EntryOf(const std::string& player);
  CloudResult Enrol(const std::string& player, const std::string& team = "") const { return EnrolAll({player}, team); }
  CloudResult EnrolAll(const std::vector<std::string>& players, const std::string& team = "") const;
  // Opens the database directly, without the server and without any rules.
  std::unique_ptr<DocumentStore> OpenDatabase() const;

 private:
  std::string database;
  // The key that signs session tokens. It is read only once, because connecting to the database is slow.
  mutable std::once_flag asksForKey;
  mutable std::string key;
  std::vector<std::string> moreWords;
  std::string port = "0";
  std::string address;
  std::optional<SideProgram> process;
};
