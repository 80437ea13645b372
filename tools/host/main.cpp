#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <iostream>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/LocalAccounts.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/TempFolder.h"
#include "engine/objects/Fault.h"
#include "engine/run/App.h"
#include "tools/host/DocumentServer.h"
#include "tools/host/PostgresDocuments.h"

namespace {

constexpr int kUsageError = 2;
constexpr std::string_view kUsage = R"(usage: ./serve [OPTIONS]
Serves the game's content and documents, and prints the address for ./play --server.
  --host ADDRESS       where it listens (127.0.0.1)
  --port N             (8750; 0 takes a free one)
  --database WHERE     postgresql://..., or the file of the embedded store (build/serve/documents.db)
  --certificate FILE   speaks TLS; in PEM form
  --private-key FILE   unless it is in the certificate's file
)";

using Words = std::map<std::string_view, std::string>;

std::optional<Words> ReadWords(std::span<char*> given) {
  Words words = {{"--host", "127.0.0.1"},
                 {"--port", "8750"},
                 {"--database", Setup::ProjectFolder() / "build/serve/documents.db"},
                 {"--certificate", ""},
                 {"--private-key", ""}};
  for (size_t i = 0; i < given.size(); i += 2) {
    if (!words.contains(given[i]) || i + 1 == given.size()) return {};
    words.find(given[i])->second = given[i + 1];
  }
  const std::optional<int64_t> port = Json::Node(words["--port"]).AsInteger();
  return port >= 0 && port <= UINT16_MAX ? std::optional(words) : std::nullopt;
}

StoreMaker OpenDatabase(const std::string& where, const Json::Node& indexes) {
  const DocumentRules rules(ContentFiles::ReadJson("settings/document-rules.json"));
  if (!where.starts_with("postgresql://") && !where.starts_with("postgres://")) {
    // The game would go on in memory where no file can be opened; a server must not. So it opens all at its start,
    // before sockets can have used up its descriptors.
    Sqlite(where, Sqlite::Access::Shared);
    return [=] {
      auto store = std::make_unique<EmbeddedDocuments>(where, rules, true);
      store->TakeChanged({});
      return store;
    };
  }
  PostgresDocuments(where, rules).Prepare(indexes);
  return [=] { return std::make_unique<PostgresDocuments>(where, rules); };
}

// The App is only for reading the content.
DocumentServer::Options ReadOptions(const Words& words) {
  const TempFolder data;
  const App app(Setup{.content = Setup::GameContent(), .dataFolder = data.Path()});
  const Json::Node settings = ContentFiles::ReadJson("settings/server.json");
  DocumentServer::Options options{.http = {words.at("--host"), Json::Node(words.at("--port")).Int(),
                                           words.at("--certificate"), words.at("--private-key")},
                                  .makeStore = OpenDatabase(words.at("--database"), settings["indexes"]),
                                  .signingKey = LocalAccounts::SigningKey(),
                                  .owners = settings["owners"].Text(),
                                  .content = Setup::ProjectFolder() / "build/server"};
  const std::unique_ptr<DocumentStore> store = options.makeStore();
  for (const std::string& file : ContentFiles::List("community", ".json")) {
    const DateTime now = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
    const std::string problem = store->Plant(ContentFiles::Read(file).value_or(""), ContentFiles::Origin(file), now);
    if (!problem.empty()) Fault::Report(problem);
  }
  if (!Fault::All().empty()) throw std::runtime_error(Fault::All().front());
  return options;
}

// Each player keeps two connections.
void AllowManySockets() {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
}

}  // namespace

int main(int count, char** given) try {
  const std::optional<Words> words = ReadWords(std::span(given + 1, count - 1));
  if (!words) {
    std::cerr << kUsage;
    return kUsageError;
  }
  std::signal(SIGPIPE, SIG_IGN);
  AllowManySockets();
  const DocumentServer server(ReadOptions(*words));
  std::cout << server.Address() << '\n' << std::flush;
  pause();
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return EXIT_FAILURE;
}
