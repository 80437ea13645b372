#pragma once

#include <filesystem>

#include "engine/cloud/DocumentSelection.h"
#include "engine/files/Sqlite.h"

// Documents in an SQLite file, for EmbeddedDocuments and for the cache. Failures throw Sqlite::Error.
class DocumentTable {
 public:
  DocumentTable(std::filesystem::path file, Sqlite::Flush flush) : file(std::move(file)), flush(flush) {}

  // Opens the file on first use. Renames a damaged file and starts a new one. If the file cannot be written, the
  // documents are only kept in memory.
  Sqlite& Database();

  // Returns nullopt if the document has no row.
  std::optional<Document> Find(const std::string& path);
  // Reads a document from a row with the columns id, version and fields.
  Document FromRow(const std::string& collection, const Sqlite::Statement& row);
  // Returns the selection's document, or all documents of its collection in the order of their ids. Ignores the
  // filters.
  std::vector<Document> Rows(const DocumentSelection& selection);
  // Returns 0 if the document is missing.
  int64_t VersionOf(const std::string& path);
  // Stores the document. For a missing one, stores that it is missing.
  void Put(const Document& document);
  // `text` has the document's fields as JSON.
  void Put(const Document& document, const std::string& text);
  void Erase(const std::string& path);
  // Deletes all but the last `count` documents that were stored.
  void KeepLatest(int count);
  void Clear();
  // Renames the file. The next call starts a new one.
  void StartNewFile();
  // Only for the cache, whose documents can be loaded again. Starts a new file if the error says that this one is
  // damaged.
  void StartNewFileIfDamaged(const Sqlite::Error& error);

 private:
  void Open(const std::filesystem::path& path);

  std::filesystem::path file;
  Sqlite::Flush flush;
  std::unique_ptr<Sqlite> database;
  struct Parsed {
    Document document;
    size_t size = 0;
  };
  void Remember(const Document& document, size_t size);

  // The parsed documents by path. Otherwise, when one document of a collection changes, all would have to be parsed
  // again.
  StringMap<Parsed> parsed;
  size_t parsedBytes = 0;
};
