#pragma once

#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentTable.h"

// The documents as this device has last seen them. They are a convenience: a disk that takes none is no error.
class DocumentCache {
 public:
  DocumentCache(std::filesystem::path file, Sqlite::Flush flush) : table(std::move(file), flush) {}

  // Takes what the store has answered, and lets go of the copies that the answer shows to be out of date.
  void Keep(const DocumentSelection& selection, const DocumentList& answer);
  void Keep(const DocumentSelection& selection, const DocumentNews& news);
  // Offline for a single document of which nothing is known.
  DocumentList Read(const DocumentSelection& selection);
  void Clear();

 private:
  DocumentTable table;
};
