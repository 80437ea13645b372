#include <gmock/gmock.h>

#include <fstream>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/files/Sqlite.h"
#include "tools/host/PostgresDocuments.h"
#include "tools/host/trial/TrialHosts.h"

// Tests what strangers can do to the server itself, and what it tells an operator who makes a mistake.
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

TEST(Strangers, InvalidCursorReturnsTheWholeCollection) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.CreateTables({});
  const std::string present = store.ReadNews({"chat"}, "", "").cursor;
  EXPECT_FALSE(store.ReadNews({"chat"}, "", present).isWhole);
  // A cursor has the form "EPOCH TIME SNAPSHOT SEAL".
  std::vector<std::string> parts = Strings::Split(present, ' ');
  ASSERT_EQ(parts.size(), 4u);
  const std::string rubbish(4 << 20, '1');
  for (const std::string& snapshot :
       {std::string("x"), std::string("1:9:"), std::string("5:9"), std::string(), rubbish}) {
    parts[2] = snapshot;
    const std::string cursor = Strings::Join(parts, " ");
    EXPECT_TRUE(store.ReadNews({"chat"}, "", cursor).isWhole) << snapshot.substr(0, 40);
    EXPECT_TRUE(store.ChangedSince(cursor, nullptr).isAll) << snapshot.substr(0, 40);
  }
}

TEST(Strangers, OldDeletionsAndReceiptsAreTidiedInBatches) {
  const TrialPostgres postgres;
  PostgresDocuments store(postgres.Address(), {});
  store.CreateTables({});
  Postgres database(postgres.Address());
  database.Connect();
  database.Ask(
      "INSERT INTO documents SELECT 'chat', n, pg_current_xact_id(), CASE WHEN n > 2500 THEN '{}'::jsonb END, CASE "
      "WHEN "
      "n < 2500 THEN now() - '3 days'::interval WHEN n = 2500 THEN now() END FROM generate_series(1, 2600) AS n");
  database.Ask(
      "INSERT INTO receipts SELECT 'phone' || n, 1, now() - (n % 4) * '1 day'::interval FROM generate_series(1, 4000) "
      "AS n");
  int steps = 1;
  while (store.Tidy()) ++steps;
  EXPECT_EQ(steps, 5);
  EXPECT_EQ(database.Ask("SELECT count(*) FROM documents").Integer(0, 0), 101);
  EXPECT_EQ(database.Ask("SELECT count(*) FROM receipts").Integer(0, 0), 2000);

  const TempFolder folder;
  EmbeddedDocuments file(folder.Path() / "documents.db", DocumentRules(), Sqlite::Flush::Never);
  const auto commit = [&](const char* sender, int64_t number) {
    return file.Commit({.writes = {{WriteKind::Merge, "a/a", {{"n", number}}}}, .sender = sender, .number = number});
  };
  commit("old phone", 1);
  commit("phone", 1);
  Sqlite rows(folder.Path() / "documents.db", Sqlite::Access::Shared);
  rows.Run(
      "WITH RECURSIVE n(i) AS (VALUES (1) UNION ALL SELECT i + 1 FROM n WHERE i < 99999) INSERT INTO receipts SELECT "
      "i, 1 FROM n");
  commit("phone", 2);
  file.Tidy();
  Sqlite::Statement left = rows.Ask("SELECT count(*), max(sender = 'phone'), max(sender = 'old phone') FROM receipts");
  ASSERT_TRUE(left.Next());
  EXPECT_LE(left.Integer(0), 100'000);
  EXPECT_EQ(left.Integer(1), 1);
  EXPECT_EQ(left.Integer(2), 0);
}

TEST(Strangers, TheOperatorIsToldWhatHeMistyped) {
  const TempFolder folder;
  const std::string database = folder.Path() / "documents.db";
  const TrialServer server(database);
  const std::string port = server.Address().substr(17, server.Address().size() - 18);
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"--port", port}, "Nothing can listen at 127.0.0.1, port "},
      {{"--host", "0.0.0.0"}, "The server speaks plain HTTP, so it listens at private addresses only"},
      {{"--proxy", "our proxy"}, "A proxy is named by its address"},
      // These two must be refused. Otherwise a server would start, although the operator wanted to reset a password.
      {{"--player", "3"}, "--player goes with --reset-password"},
      {{"--reset-password", ""}, "--reset-password lacks its value"}};
  for (const auto& [words, answer] : cases) {
    const std::string said = TrialServer(database, words).Address();
    EXPECT_THAT(said, testing::AllOf(StartsWith(answer), Not(HasSubstr("/usr/")))) << words.front();
  }
  EXPECT_THAT(TrialServer("postgresql://ann:hunter2@[/manor").Address(), Not(HasSubstr("hunter2")));
  const std::string rules = folder.Path() / "rules.json";
  std::ofstream(rules) << "{ \"players/{id}\": ";
  EXPECT_THAT(TrialServer(database, {"--rules", rules}).Address(), HasSubstr("rules.json:1: "));
  const std::filesystem::path mistyped = folder.Path() / "documnets/documents.db";
  EXPECT_THAT(TrialServer(mistyped).Address(), StartsWith("There is no folder "));
  EXPECT_FALSE(exists(mistyped.parent_path()));
  EXPECT_THAT(TrialServer(folder.Path() / "documnets.db", {"--write", "letters.json"}).Address(),
              StartsWith("There is no database "));
}

}  // namespace
