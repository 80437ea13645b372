#pragma once

#include "engine/cloud/DocumentStore.h"
#include "engine/cloud/DocumentTable.h"

// The document database in one SQLite file, which several game processes may share.
// A cursor consists of the file's number (Sqlite::UserVersion) and the newest version. If you replace the file, for
// example by an older copy, give the new one another number. Otherwise old cursors would seem to fit it.
class EmbeddedDocuments final : public DocumentStore {
 public:
  EmbeddedDocuments(std::filesystem::path file, DocumentRules rules, Sqlite::Flush flush);

  // Only for a file that no other process uses. If a call finds the file damaged, that call fails. The next ones use a
  // new file with all that could still be read.
  void MendWhenDamaged() { mends = true; }
  // Creates the indexes in `wanted` and deletes all others: {"teams": {"sorted": ["score", ["country", "score"]],
  // "equal": ["name"]}}.
  // "equal" is for fields that queries compare with a text, "sorted" for numbers by which they sort. A pair does both:
  // teams of one country, sorted by their score.
  void CreateIndexes(const Json::Node& wanted);

  bool Tidy() override;
  std::map<std::string, size_t> SizesAt(const std::vector<std::string>& paths) override;
  ChangedPlaces ChangedIn(const std::string& collection, const std::string& cursor) override;
  ChangedPlaces ChangedSince(const std::string& cursor, const std::vector<std::string>* places) override;

 private:
  struct Index {
    bool Serves(const DocumentSelection& selection) const;
    // Whether the index returns the rows in the selection's order. The query can then stop at its limit.
    bool Sorts(const DocumentSelection& selection) const;
    // Returns the filter whose value is looked up in the index, or null if the selection has none for it.
    const DocumentSelection::Filter* Sought(const DocumentSelection& selection) const;

    std::string name;
    std::string collection;
    // The field that is looked up, and the one by which the rows are sorted. Either may be empty.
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
  // Returns nullopt if the cursor belongs to another file.
  std::optional<int64_t> VersionAt(const std::string& cursor, int64_t newest);
  // Returns the paths of the documents in the collection that were written or deleted after this version.
  std::vector<std::string> PathsSince(const std::string& collection, int64_t version);
  void Store(const Document& document, const std::string& text, int64_t version);

  DocumentTable table;
  std::vector<Index> indexes;
  bool prepared = false;
  bool mends = false;
};
