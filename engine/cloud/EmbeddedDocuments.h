#pragma once

#include "engine/cloud/DocumentStore.h"
#include "engine/cloud/DocumentTable.h"

// The document database as one file, which any number of game processes may share. A cursor is the newest version,
// behind the number of the file: who puts another file in its place, such as an older copy, gives it another number.
class EmbeddedDocuments final : public DocumentStore {
 public:
  EmbeddedDocuments(std::filesystem::path file, DocumentRules rules, Sqlite::Flush flush);

  // For a file that is this process's own: a call that finds it damaged fails, and those after it have what could be
  // read of it, in a new file.
  void MendWhenDamaged() { mends = true; }
  // Makes the indexes that are missing, drops all others, and uses these: {"teams": {"sorted": ["score", ["country",
  // "score"]], "equal": ["name"]}}. Of two fields the second is sorted where the first is looked up. What is sorted
  // holds numbers.
  void CreateIndexes(const Json::Node& wanted);

  bool Tidy() override;
  std::map<std::string, size_t> SizesAt(const std::vector<std::string>& paths) override;
  ChangedPlaces ChangedIn(const std::string& collection, const std::string& cursor) override;
  ChangedPlaces ChangedSince(const std::string& cursor, const std::vector<std::string>* places) override;

 private:
  struct Index {
    bool Serves(const DocumentSelection& selection) const;
    // Whether the first rows that it leads to are the ones wanted, so that no others need be read.
    bool Sorts(const DocumentSelection& selection) const;
    // The value of this filter is looked up; null where the selection needs none.
    const DocumentSelection::Filter* Sought(const DocumentSelection& selection) const;

    std::string name;
    std::string collection;
    // Either may be empty.
    std::string equal;
    std::string sorted;
  };

  std::vector<Document> Rows(const DocumentSelection& selection) override;
  std::vector<Document> RowsBy(const Index& index, const DocumentSelection& selection);
  DocumentNews RowsSince(const DocumentSelection& selection, const std::string& cursor) override;
  void Change(const Wanted& wanted, const Decide& decide) override;
  bool HasSeed(const std::string& digest) override;
  void NoteSeed(const std::string& digest) override;

  void DropOthers();
  void MendAfter(const Sqlite::Error& error);
  void Mend();

  Sqlite& Database();
  Document Get(const std::string& path);
  int64_t NewestVersion();
  std::string CursorAt(int64_t version);
  // None for a cursor of another file.
  std::optional<int64_t> VersionAt(const std::string& cursor, int64_t newest);
  // The paths of the documents that were written or deleted there after that version.
  std::vector<std::string> PathsSince(const std::string& collection, int64_t version);
  void Store(const Document& document, const std::string& text, int64_t version);

  DocumentTable table;
  std::vector<Index> indexes;
  bool prepared = false;
  bool mends = false;
};
