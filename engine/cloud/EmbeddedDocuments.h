#pragma once

#include "engine/cloud/DocumentRules.h"
#include "engine/cloud/DocumentTable.h"
#include "engine/cloud/Documents.h"

// The document database as one file, which any number of game processes may share.
class EmbeddedDocuments final : public Documents {
 public:
  // `flush` is as for Sqlite.
  EmbeddedDocuments(std::filesystem::path file, DocumentRules rules, bool flush);

  // Adds the documents of a seed that are missing, unless the database has had this very text before.
  // Gives what is wrong with it, or nothing.
  std::string Plant(std::string_view text, std::string_view origin, DateTime now);

  DocumentList Read(const DocumentSelection& selection) override;
  std::optional<CloudResult> Commit(const DocumentCommit& commit) override;
  std::vector<std::string> TakeChanged() override;

 private:
  Sqlite& Database();
  Document Get(const std::string& path);
  int64_t NextVersion();
  CloudResult Apply(const DocumentCommit& commit);
  bool Store(Document document, int64_t version);

  DocumentTable table;
  DocumentRules rules;
  bool prepared = false;
  int64_t toldVersion = 0;
};

// A seed is an object of documents by their paths; each becomes a Set. `problem` tells the first thing that is wrong.
std::vector<DocumentWrite> ReadSeed(std::string_view text, std::string_view origin, DateTime now, std::string& problem);
