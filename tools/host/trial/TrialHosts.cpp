/*
 * Runs real PostgreSQL clusters and game servers as side programs on this machine, and makes up
 * players who can use them. A TrialPostgres gets its data in a temporary folder before its first
 * start, and its address can serve as the database of a TrialServer. A TrialServer learns its own
 * address from the first line that its program prints. Tokens and stored entries fit together
 * because both derive a player's device and account from the same two functions. Some methods open
 * the server's database directly, without asking the server.
 */
#include "tools/host/trial/TrialHosts.h"

#include <netinet/in.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <thread>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "tools/host/AccountKeeper.h"
#include "tools/host/PostgresDocuments.h"

namespace {

using namespace std::chrono_literals;

constexpr int64_t kSessionTokenSeconds = 3600;

Json::Node Setting(std::string_view file) {
  return Json::Parse(ReadWholeFile(Setup::ProjectFolder() / "content/settings" / file).value_or(""));
}

std::filesystem::path OwnFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

void MakeCluster(const std::filesystem::path& place) {
  // PostgreSQL's programs refuse to run as root, so this one steps down to "nobody".
  const std::string said =
      SideProgram({TrialPostgres::Program("initdb"), "--pgdata", place, "--username=manor", "--auth=trust",
                   "--encoding=UTF8", "--no-locale", "--no-sync", "--wal-segsize=4"},
                  true)
          .ReadAll();
  // SideProgram passes on no exit code, so this file of a finished cluster shows whether it
  // worked.
  if (!exists(place / "PG_VERSION")) throw std::runtime_error("initdb: " + said);
}

void Copy(const std::filesystem::path& from, const std::filesystem::path& to) {
  // Keeps owner and permissions, because PostgreSQL refuses a data folder that belongs to another
  // user. `to` must not exist yet, or cp would put the copy inside it.
  const std::string said = SideProgram({"cp", "--archive", from, to}).ReadAll();
  if (!exists(to / "PG_VERSION")) throw std::runtime_error("cp: " + said);
}

// Creating a PostgreSQL cluster takes longer than most tests. So one is kept beside the test program, and each test
// copies it.
void CopyCluster(const TempFolder& folder) {
  const std::filesystem::path version = std::filesystem::path(TrialPostgres::Program("initdb")).parent_path();
  // A cluster fits one major version, so the name contains it: /usr/lib/postgresql/16/bin/initdb
  // gives "postgres-16".
  const std::filesystem::path kept = OwnFolder() / ("postgres-" + version.parent_path().filename().string());
  if (exists(kept)) return Copy(kept, folder.Path() / "data");
  MakeCluster(folder.Path() / "data");
  // Several tests may get here at the same time. The first one keeps its cluster, the others delete theirs.
  const std::filesystem::path ready = Concat(kept.string(), ".", getpid());
  Copy(folder.Path() / "data", ready);
  std::error_code isThere;
  // Renaming is a single step, so other tests see either no kept cluster or a complete one. It
  // fails if another test has already put its cluster there.
  rename(ready, kept, isThere);
  if (isThere) remove_all(ready);
}

std::string DeviceOf(const std::string& player) { return "device of " + player; }
std::string AccountOf(const std::string& player) { return "account of " + player; }

}  // namespace

int FreePort() {
  // The port in `place` stays 0, so `bind` lets the system choose a free one, and `getsockname`
  // tells which.
  const int probe = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof place;
  auto* const general = reinterpret_cast<sockaddr*>(&place);
  const bool isBound = bind(probe, general, size) == 0 && getsockname(probe, general, &size) == 0;
  close(probe);
  if (!isBound) throw std::runtime_error("there is no free port");
  return ntohs(place.sin_port);
}

std::string TrialPostgres::Program(const std::string& name) {
  std::error_code none;
  for (const auto& version : std::filesystem::directory_iterator("/usr/lib/postgresql", none)) {
    if (exists(version.path() / "bin" / name)) return version.path() / "bin" / name;
  }
  // Without a folder, SideProgram searches the PATH.
  return name;
}

TrialPostgres::TrialPostgres(bool flush, std::vector<std::string> moreWords, Cluster cluster)
    : flush(flush), moreWords(std::move(moreWords)) {
  // Must come first, because initdb creates "data" in this folder as "nobody".
  SideProgram::LetUnprivilegedUse(folder.Path());
  cluster == Cluster::Copied ? CopyCluster(folder) : MakeCluster(folder.Path() / "data");
  // Chosen once, so the address stays the same when the cluster starts again after a crash.
  port = FreePort();
  Start();
}

std::string TrialPostgres::Address() const { return Concat("postgresql://manor@127.0.0.1:", port, "/postgres"); }

void TrialPostgres::Crash() {
  // On this signal PostgreSQL quits without a checkpoint, so the next start has to recover from
  // its log.
  if (process) process->End(SIGQUIT);
  process.reset();
}

void TrialPostgres::Start() {
  std::vector<std::string> words = {Program("postgres"),
                                    "-D",
                                    folder.Path() / "data",
                                    "-h",
                                    "127.0.0.1",
                                    "-p",
                                    Concat(port),
                                    "-k",
                                    "",
                                    "--log_min_messages=panic",
                                    "--max_connections=200",
                                    Concat("--fsync=", flush)};
  words.insert(words.end(), moreWords.begin(), moreWords.end());
  // PostgreSQL writes "ready" into this file when it accepts connections. Trying to connect before that would only slow
  // its start.
  const std::filesystem::path note = folder.Path() / "data/postmaster.pid";
  // A crash leaves the old file behind, and its "ready" would end the wait below too early.
  std::filesystem::remove(note);
  process.emplace(words, true);
  const auto isReady = [&] { return ReadWholeFile(note).value_or("").find("\nready") != std::string::npos; };
  for (const auto limit = std::chrono::steady_clock::now() + 60s; !isReady();) {
    if (std::chrono::steady_clock::now() > limit) throw std::runtime_error("PostgreSQL does not start");
    std::this_thread::sleep_for(20ms);
  }
}

TrialServer::TrialServer(std::string database, std::vector<std::string> moreWords)
    : database(std::move(database)), moreWords(std::move(moreWords)) {
  Start();
}

void TrialServer::Start() {
  std::vector<std::string> words = {OwnFolder() / "manor-serve", "--database", database, "--port", port};
  words.insert(words.end(), moreWords.begin(), moreWords.end());
  // Replacing a former process kills it first and waits for its end, which frees the port.
  address = process.emplace(words).ReadLine();
  // Errors arrive through the same pipe, so `address` may now hold a message instead. The port
  // then stays as it was.
  if (!address.starts_with("http")) return;
  port = address.substr(address.rfind(':') + 1);
  // Removes the character after the number: an address ending in ":8750/" leaves "8750/", then
  // "8750". The next start asks for this port again.
  port.pop_back();
}

NewPlayer TrialServer::EntryOf(const std::string& player) {
  return {{{"Device", DeviceOf(player)}, {"Goolge", FieldValue::List({AccountOf(player)})}}};
}

std::unique_ptr<DocumentStore> TrialServer::OpenDatabase() const {
  if (database.starts_with("postgresql:")) return std::make_unique<PostgresDocuments>(database, DocumentRules());
  return std::make_unique<EmbeddedDocuments>(database, DocumentRules(), Sqlite::Flush::Never);
}

std::string TrialServer::SessionTokenOf(const std::string& player, int64_t until) const {
  // The key comes from the server's database, which is read at the first token and not again, even
  // if several threads ask.
  std::call_once(asksForKey, [this] { key = AccountKeeper(*OpenDatabase()).SessionTokenKey(); });
  return SignedToken::MakeSessionToken(
      key, {SignedToken::MarkOf(DeviceOf(player)), SignedToken::MarkOf(AccountOf(player))}, until);
}

HostedDocuments::Options TrialServer::ConnectionOf(const std::string& player) const {
  const std::string pass = SessionTokenOf(player, SignedToken::RealNow() + kSessionTokenSeconds);
  // Hands out the same token however often it is asked, so the connection is good for an hour from
  // this call.
  return {.address = address, .sessionTokenFor = [pass](const std::string&, bool) { return pass; }};
}

CloudResult TrialServer::EnrolAll(const std::vector<std::string>& players, const std::string& team) const {
  static const std::string kOwners = Setting("server.json")["owners"].Text();
  std::vector<DocumentWrite> entries;
  for (const std::string& player : players) {
    const Fields record = {{"ID", player}, {"TeamID", team}};
    entries.push_back({WriteKind::Merge, Concat(kOwners, "/", player), {{"Device", DeviceOf(player)}}});
    entries.push_back({WriteKind::Merge, "FBLeaderBoardNew/LeaderBoard/LBData/" + player, record});
  }
  // One commit holds two writes per player, so 100 players make 200 writes.
  return OpenDatabase()->Commit({.writes = entries}).value_or(CloudResult::Failed);
}
