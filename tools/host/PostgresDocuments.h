#pragma once

#include "engine/cloud/DocumentStore.h"
#include "tools/host/Postgres.h"

// Keeps the documents in PostgreSQL. The version of a document is the number of the transaction that wrote it. A cursor
// contains a snapshot, which says what transactions had ended at that moment. What all others write is new for the
// reader, in whatever order they end.
class PostgresDocuments final : public DocumentStore {
 public:
  PostgresDocuments(std::string address, DocumentRules rules)
      : DocumentStore(std::move(rules)), connection(std::move(address)) {}

  // Creates the tables and indexes that are missing. `indexes` has the fields by which each collection is searched:
  //   {"teams": {"sorted": ["score"], "equal": [..], "contains": [..]}}
  void CreateTables(const Json::Node& indexes);
  // Returns the plan by which PostgreSQL would run this query.
  std::string Explain(const DocumentSelection& selection);

  ChangedPlaces ChangedIn(const std::string& collection, const std::string& cursor) override;
  ChangedPlaces ChangedSince(const std::string& cursor, const std::vector<std::string>* places) override;
  bool Tidy() override;
  std::map<std::string, size_t> SizesAt(const std::vector<std::string>& paths) override;

 private:
  std::vector<Document> Rows(const DocumentSelection& selection) override;
  std::vector<Document> RowsAt(const std::vector<std::string>& paths) override;
  DocumentNews RowsSince(const DocumentSelection& selection, const std::string& cursor) override;
  void Change(const Wanted& wanted, const Decide& decide) override;
  bool HasSeed(const std::string& digest) override;
  void NoteSeed(const std::string& digest) override;

  Postgres& Database();
  void MakeIndex(const std::string& collection, const std::string& use, const Json::Node& fields);
  // Returns the snapshot in a cursor, or nothing if the cursor isn't valid any more.
  std::optional<std::string> SnapshotOf(const std::string& cursor);
  std::string CursorAt(std::string_view snapshot) const;
  std::string PresentCursor();
  LockedRows Hold(const Wanted& wanted);
  void Store(const RowsToStore& decided);

  Postgres connection;
  // Part of each cursor. It changes after a crash or a failover, because PostgreSQL may then use numbers of
  // transactions a second time. Older cursors become invalid.
  std::string epoch;
  // The key that signs cursors. Only the servers and the database know it.
  std::string seal;
  bool isChanging = false;
  // `Tidy` has checked the receipts up to this sender, and goes on behind it.
  std::string tidiedTo;
};
