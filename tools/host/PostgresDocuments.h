#pragma once

#include "engine/cloud/DocumentStore.h"
#include "tools/host/Postgres.h"

// The document database in PostgreSQL. A document's version is the transaction that wrote it, and a cursor is a
// snapshot: what a reader has not seen is what was not visible in it, in whatever order the transactions ended.
class PostgresDocuments final : public DocumentStore {
 public:
  PostgresDocuments(std::string address, DocumentRules rules)
      : DocumentStore(std::move(rules)), connection(std::move(address)) {}

  // Makes the tables that are missing, and the indexes: {"teams": {"sorted": ["score"], "equal": [..], "contains":
  // [..]}}.
  void CreateTables(const Json::Node& indexes);
  // How the database would go about it.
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
  // The snapshot in a cursor that is still good.
  std::optional<std::string> SnapshotOf(const std::string& cursor);
  std::string CursorAt(std::string_view snapshot) const;
  std::string PresentCursor();
  Held Hold(const Wanted& wanted);
  void Store(const Decided& decided);

  Postgres connection;
  // Differs after a crash or a failover, when numbers of transactions may be given out a second time.
  std::string epoch;
  // Nobody outside can know it.
  std::string seal;
  bool isChanging = false;
  // The receipts up to that sender have been looked through.
  std::string tidiedTo;
};
