#pragma once

#include <mutex>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "tools/host/DocumentServer.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"

NAMED_ENUM(StoreKind, Embedded, Postgres, Hosted);

// An empty database of one of the three kinds. `Hosted` is a server in front of an embedded database.
class AnyStore {
 public:
  using Kind = StoreKind;

  explicit AnyStore(Kind kind) : kind(kind) {
    if (kind != Kind::Postgres) return;
    PostgresDocuments(postgres.emplace().Address(), {}).CreateTables(Indexes());
  }

  std::shared_ptr<Documents> Open(const DocumentRules& rules) {
    if (kind == Kind::Postgres) return std::make_shared<PostgresDocuments>(postgres->Address(), rules);
    const StoreMaker embedded = [file = folder.Path() / "documents.db", rules] {
      auto store = std::make_unique<EmbeddedDocuments>(file, rules, Sqlite::Flush::Never);
      store->CreateIndexes(Indexes());
      return store;
    };
    if (kind == Kind::Embedded) return embedded();
    server.emplace(DocumentServer::Options{.makeStore = embedded, .signingKey = kKey, .clock = [this] {
                                             const std::scoped_lock lock(mutex);
                                             return time;
                                           }});
    return std::make_shared<WithOperator>(server->Address(), embedded());
  }

  void SetServerTime(DateTime now) {
    const std::scoped_lock lock(mutex);
    time = now;
  }

 private:
  static constexpr char kKey[] = "for tests";

  // Returns indexes for some of the queries in the tests. An index must not change what a query finds.
  static Json::Node Indexes() {
    return Json::Parse(R"({"teams": {"sorted": ["score", ["name", "score"]], "equal": ["name"]}})");
  }

  // Sends what players do to the server. Calls without a user go straight to the database: a server would refuse them,
  // but tests use them to write and check documents.
  class WithOperator final : public Documents {
   public:
    WithOperator(std::string address, std::unique_ptr<Documents> direct)
        : hosted({.address = std::move(address), .sessionTokenFor = SessionTokenFor, .waitsAside = false}),
          direct(std::move(direct)) {}

    DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) override {
      return For(user).Read(selection, user);
    }
    DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                          const std::string& cursor) override {
      return For(user).ReadNews(selection, user, cursor);
    }
    std::vector<DocumentNews> ReadManyNews(const std::vector<NewsQuestion>& questions,
                                           const DocumentUser& user) override {
      return For(user).ReadManyNews(questions, user);
    }
    std::optional<CloudResult> Commit(const DocumentCommit& commit) override { return For(commit.user).Commit(commit); }
    std::string RegisterPlayer(const NewPlayer& player) override { return hosted.RegisterPlayer(player); }
    std::optional<DateTime> TellTime(DateTime own) override { return hosted.TellTime(own); }
    DeedAnswer Perform(const DeedCall& call) override { return hosted.Perform(call); }
    std::vector<std::string> TakeChanged(const std::vector<std::string>& places) override {
      return hosted.TakeChanged(places);
    }

   private:
    static std::string SessionTokenFor(const std::string& user, bool) {
      return SignedToken::MakeSessionToken(kKey, {SignedToken::MarkOf(user)}, INT64_MAX);
    }
    Documents& For(const DocumentUser& user) { return user ? hosted : *direct; }

    HostedDocuments hosted;
    std::unique_ptr<Documents> direct;
  };

  Kind kind;
  TempFolder folder;
  std::mutex mutex;
  DateTime time;
  std::optional<TrialPostgres> postgres;
  std::optional<DocumentServer> server;
};
