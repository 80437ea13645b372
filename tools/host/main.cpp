#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <random>
#include <thread>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Fault.h"
#include "engine/run/App.h"
#include "tools/host/DocumentServer.h"
#include "tools/host/PlayerOwners.h"
#include "tools/host/PostgresDocuments.h"

namespace {

constexpr int kUsageError = 2;

constexpr std::pair<std::string_view, const char*> kLimits[] = {{"--address-devices", "3000"},
                                                                {"--address-megabytes", "1000"}};

// If one of these options is given, the program does only that and then ends.
constexpr const char* kTasks[] = {"--reset-password", "--write"};

using Words = std::map<std::string_view, std::string>;

// Throws a message if an option is unknown or has a wrong value.
Words ReadWords(std::span<char*> given) {
  Words words = {
      {"--host", "127.0.0.1"}, {"--port", "8750"}, {"--database", Setup::ProjectFolder() / "build/serve/documents.db"},
      {"--rules", ""},         {"--proxy", ""},    {"--reset-password", ""},
      {"--player", ""},        {"--write", ""}};
  words.insert(std::begin(kLimits), std::end(kLimits));
  for (size_t i = 0; i < given.size(); i += 2) {
    if (!words.contains(given[i])) throw std::invalid_argument(Concat("there is no option \"", given[i], "\""));
    if (i + 1 == given.size() || !*given[i + 1]) throw std::invalid_argument(Concat(given[i], " lacks its value"));
    words.find(given[i])->second = given[i + 1];
  }
  if (!words["--player"].empty() && words["--reset-password"].empty())
    throw std::invalid_argument("--player goes with --reset-password");
  const auto checkNumber = [&](std::string_view word, int64_t most) {
    const std::optional<int64_t> number = Json::Node(words[word]).AsInteger();
    if (!number || *number < 0 || *number > most)
      throw std::invalid_argument(Concat(word, " takes a whole number up to ", most));
  };
  for (const auto& limit : kLimits) checkNumber(limit.first, INT_MAX);
  checkNumber("--port", UINT16_MAX);
  return words;
}

std::string ReadGiven(const std::string& file) {
  const std::optional<std::string> text = ReadWholeFile(file);
  if (!text) throw std::runtime_error(file + ": there is no such file.");
  return *text;
}

bool IsPostgres(const std::string& where) {
  return where.starts_with("postgresql://") || where.starts_with("postgres://");
}

// Throws a message if the database's folder is missing, or if a task names a database that doesn't exist. Otherwise a
// mistyped name would silently create an empty database.
void FindDatabase(const Words& words) {
  const std::filesystem::path file = words.at("--database");
  const std::filesystem::path folder = absolute(file).parent_path();
  if (IsPostgres(file) || exists(file)) return;
  const auto isGiven = [&](const char* task) { return !words.at(task).empty(); };
  if (std::ranges::any_of(kTasks, isGiven))
    throw std::runtime_error(Concat("There is no database ", file.native(), "."));
  if (folder == absolute(Setup::ProjectFolder() / "build/serve")) return;
  if (!exists(folder)) throw std::runtime_error(Concat("There is no folder ", folder.native(), " for the database."));
}

DocumentRules ReadRules(const Words& words) {
  const std::string& given = words.at("--rules");
  const Json::Node kinds =
      given.empty() ? ContentFiles::ReadJson("settings/document-rules.json") : Json::Parse(ReadGiven(given), given);
  if (!given.empty() && !Json::Error().empty()) throw std::runtime_error(Json::Error());
  if (!kinds.IsObject()) throw std::runtime_error(given + ": there are no rules who may do what.");
  return DocumentRules(kinds);
}

StoreMaker OpenDatabase(const Words& words, const DocumentRules& rules, const Json::Node& indexes) {
  const std::string& where = words.at("--database");
  if (!IsPostgres(where)) {
    // Open the file once here, which throws if that isn't possible. Otherwise EmbeddedDocuments would go on in memory,
    // which a server must not do. Each store opens the file as soon as it is made, before players' connections use up
    // all file descriptors.
    const Sqlite trial(where, Sqlite::Access::Shared);
    return [=] {
      auto store = std::make_unique<EmbeddedDocuments>(where, rules, Sqlite::Flush::Sometimes);
      store->CreateIndexes(indexes);
      store->TakeChanged({});
      return store;
    };
  }
  PostgresDocuments(where, rules).CreateTables(indexes);
  return [=] { return std::make_unique<PostgresDocuments>(where, rules); };
}

// Throws a message if the game couldn't read one of these documents, or if players write it themselves. The option
// --write replaces whole documents, and players would lose what they have stored there.
void CheckGiven(const std::vector<DocumentWrite>& writes, const DocumentRules& rules, const Json::Node& places,
                DateTime now) {
  for (const DocumentWrite& write : writes) {
    const auto refuse = [&](const std::string& why) { throw std::runtime_error(Concat(write.path, ": ", why)); };
    for (const auto& field : write.fields) {
      if (!rules.MightHold({.path = write.path}, {field}, now))
        refuse(
            Concat("\"", field.first,
                   "\" does not fit there; settings/document-rules.json says which documents there are, and what they "
                   "hold."));
    }
    const std::string collection = write.path.substr(0, write.path.rfind('/'));
    if (std::ranges::none_of(places, [&](const Json::Node& place) { return place.Text() == collection; }))
      refuse(
          "players write that themselves, and all of it would be replaced. To repay one, send him a letter: ./serve "
          "--write letters.json, as tools/host/README.md shows it.");
    if (!rules.CanHold({}, {CloudResult::Found, write.path, write.fields}, now))
      refuse("its number in the path and in its fields must be the same, and its lists no longer than the rules say.");
  }
}

void WriteDocuments(DocumentStore& store, const DocumentRules& rules, const Json::Node& places,
                    const std::string& file) {
  std::string problem;
  const DateTime now = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
  const std::vector<DocumentWrite> writes = ReadSeed(ReadGiven(file), file, now, problem);
  if (!problem.empty()) throw std::runtime_error(problem);
  CheckGiven(writes, rules, places, now);
  const std::vector<std::string> left = store.WriteEach(writes, now);
  std::cout << writes.size() - left.size() << " written\n";
  if (!left.empty()) throw std::runtime_error("These cannot be stored: " + Strings::Join(left, ", "));
}

void ResetPassword(DocumentStore& store, const Words& words, const Json::Node& settings) {
  const std::string& name = words.at("--reset-password");
  if (name.empty()) return;
  const std::optional<AccountKeeper::Reset> reset = AccountKeeper(store).ResetPassword(store, name);
  if (!reset) throw std::runtime_error("There is no such account.");
  // Wait until every server knows of the reset. Then nobody can use an old session token to add an account to the
  // player again.
  std::this_thread::sleep_for(std::chrono::seconds(1));
  PlayerOwners owners{settings["owners"].Text(), settings["device"].Text()};
  for (const Json::Node& field : settings["indexes"][owners.collection]["contains"])
    owners.accountFields.push_back(field.Text());
  owners.RemoveOtherOwners(store, reset->account);
  const std::string& player = words.at("--player");
  const bool isBack = player.empty() || owners.GiveBack(store, player, reset->account);
  std::cout << reset->password << '\n';
  if (!isBack && !owners.PlayersOf(store, reset->account).contains(player))
    throw std::runtime_error(Concat("Player ", player, " did not begin with that account, and stays unchanged."));
  if (!isBack) std::cerr << "Nothing to give back: player " << player << " stays unchanged.\n";
  const std::set<std::string> players = owners.FirstPlayersOf(store, reset->account);
  if (player.empty() && !players.empty()) {
    std::cerr << "Numbers of the players that began with it: " << Strings::Join({players.begin(), players.end()}, ", ")
              << ". If somebody has taken one, --player gives him back.\n";
  }
}

// Reads the server's options. Also opens the database, adds the documents that every database begins with, and runs the
// tasks. The App is only needed to read the content.
DocumentServer::Options PrepareServer(const Words& words) {
  FindDatabase(words);
  const TempFolder data;
  const App app(Setup{.content = Setup::GameContent(), .dataFolder = data.Path()});
  const Json::Node settings = ContentFiles::ReadJson("settings/server.json");
  // Without these settings everybody could act as any player.
  if (settings["owners"].Text().empty())
    throw std::runtime_error("The server's settings are missing. Start it where it was built.");
  const DocumentRules rules = ReadRules(words);
  DocumentServer::Options options{.http = {words.at("--host"), Json::Node(words.at("--port")).Int()},
                                  .makeStore = OpenDatabase(words, rules, settings["indexes"]),
                                  .callers = {settings["owners"].Text(), settings["device"].Text()},
                                  .content = Setup::ProjectFolder() / "build/server"};
  const auto limit = [&](std::string_view word) { return Json::Node(words.at(word)).Int(); };
  options.limits = {limit("--address-devices"), limit("--address-megabytes")};
  if (!words.at("--proxy").empty()) options.http.proxies = Strings::Split(words.at("--proxy"), ',');
  const std::unique_ptr<DocumentStore> store = options.makeStore();
  for (const std::string& file : ContentFiles::List("community", ".json")) {
    // Leave out the invented players, who exist only in games without a server.
    if (file == "community/village.json" || file.starts_with("community/talk/")) continue;
    const DateTime now = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
    // Don't change the versions of bundles that are in the database. The operator sets them with --write, after copying
    // the new files to all servers.
    const std::string problem = store->AddSeed(ContentFiles::Read(file).value_or(""), ContentFiles::Origin(file), now,
                                               DocumentStore::Notices::Stay);
    if (!problem.empty()) Fault::Report(problem);
  }
  if (!Fault::All().empty()) throw std::runtime_error(Fault::All().front());
  if (!words.at("--write").empty()) WriteDocuments(*store, rules, settings["written"], words.at("--write"));
  ResetPassword(*store, words, settings);
  return options;
}

// Makes the process return memory that it doesn't need any more. Otherwise it would keep for good what a crowd once
// needed.
void GiveBackWhatIsFreed() {
  // Smaller amounts aren't returned each time, because other threads have to wait for that.
  constexpr int kLarge = 1 << 20;
  constexpr int kMaxKept = 8 << 20;
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, kMaxKept);
}

// Ends the program. Before that it moves the file's log ("documents.db-wal") into the file. Otherwise, if the operator
// copied a backup over the file, the old log would be applied to the backup.
[[noreturn]] void FlushAndExit(const std::string& database) try {
  const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
  while (!IsPostgres(database) && std::chrono::steady_clock::now() < limit) {
    Sqlite file(database, Sqlite::Access::Shared, Sqlite::Flush::Sometimes);
    file.Run("PRAGMA wal_checkpoint(TRUNCATE)");
    // Keeps everybody else from writing to the file until the process ends. Their requests have no answer yet, so the
    // games will send them again.
    const Sqlite::Transaction last(file);
    std::error_code gone;
    if (const auto left = std::filesystem::file_size(database + "-wal", gone); gone || left == 0)
      std::_Exit(EXIT_SUCCESS);
  }
  std::_Exit(EXIT_SUCCESS);
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  std::_Exit(EXIT_FAILURE);
}

// Raises the limit of open sockets. Each player keeps at least two connections.
void AllowManySockets() {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
}

int Run(const Words& words) try {
  std::signal(SIGPIPE, SIG_IGN);
  AllowManySockets();
  GiveBackWhatIsFreed();
  DocumentServer::Options options = PrepareServer(words);
  for (const char* const task : kTasks) {
    if (!words.at(task).empty()) return EXIT_SUCCESS;
  }
  // The number is part of every cursor. A new one makes old cursors invalid, because the operator may have replaced the
  // file with a backup.
  const std::string& where = words.at("--database");
  if (!IsPostgres(where)) Sqlite(where, Sqlite::Access::Shared).SetUserVersion(int32_t(std::random_device()() / 2));
  // Block these signals before there are other threads. Otherwise one of those would get the signal, and `sigwait`
  // would not.
  sigset_t ends;
  sigemptyset(&ends);
  for (const int signal : {SIGTERM, SIGINT}) sigaddset(&ends, signal);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);
  const DocumentServer server(std::move(options));
  std::cout << server.Address() << '\n' << std::flush;
  int signal = 0;
  sigwait(&ends, &signal);
  FlushAndExit(where);
} catch (const Sqlite::Error& error) {
  const char* const remedy = error.IsDamage() ? "; tools/host/README.md tells how to restore a backup" : "";
  throw std::runtime_error(Concat(words.at("--database"), ": ", error.what(), remedy));
}

}  // namespace

int main(int count, char** given) try {
  return Run(ReadWords(std::span(given + 1, count - 1)));
} catch (const std::invalid_argument& misuse) {
  std::cerr << misuse.what() << "\n./serve --help lists the options.\n";
  return kUsageError;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return EXIT_FAILURE;
}
