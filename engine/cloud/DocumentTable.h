#pragma once

#include <filesystem>

#include "engine/cloud/DocumentSelection.h"
#include "engine/files/Sqlite.h"

// Documents in a database file, for the embedded store and for the offline copies. Failures throw Sqlite::Error.
class DocumentTable {
 public:
  DocumentTable(std::filesystem::path file, Sqlite::Flush flush) : file(std::move(file)), flush(flush) {}

  // Opens the file on first use. A damaged one is put aside; where none can be written, memory serves.
  Sqlite& Database();

  // None when there is no row for it.
  std::optional<Document> Find(const std::string& path);
  // From a row with the id, version and fields.
  Document FromRow(const std::string& collection, const Sqlite::Statement& row);
  // The rows that a selection looks at, in id order.
  std::vector<Document> Rows(const DocumentSelection& selection);
  // 0 for a missing one.
  int64_t VersionOf(const std::string& path);
  // A missing document gets a row that says so.
  void Put(const Document& document);
  // `text` is that of its fields.
  void Put(const Document& document, const std::string& text);
  void Erase(const std::string& path);
  void Clear();
  // Puts the file aside; the next use makes a new one.
  void StartNewFile();
  // For copies, which come again: only after the Error of a damaged file.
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

  // By path; saves parsing a whole collection again when one of its documents has changed.
  StringMap<Parsed> parsed;
  size_t parsedBytes = 0;
};
