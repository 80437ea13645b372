#pragma once

#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentTable.h"
#include "engine/cloud/DocumentWrite.h"

// A cache of the documents that this device has read or written, for use without a network. The game can do without it,
// so errors of the disk are ignored.
class DocumentCache {
 public:
  DocumentCache(std::filesystem::path file, Sqlite::Flush flush) : table(std::move(file), flush) {}

  // These two store the documents of an answer. They delete cached documents that, according to the answer, no longer
  // exist or no longer fit.
  void Keep(const DocumentSelection& selection, const DocumentList& answer);
  void Keep(const DocumentSelection& selection, const DocumentNews& news);
  // Changes the cached documents as a successful commit has changed those in the database.
  void Keep(const DocumentCommit& commit);
  // Returns the cached documents that fit. The result is Offline for a single document that is not in the cache.
  DocumentList Read(const DocumentSelection& selection);
  void Clear();

 private:
  // Deletes the oldest copies if there are too many. `heard` says how many documents have just arrived.
  void DeleteOldest(size_t heard);

  DocumentTable table;
  // How many documents have arrived since DeleteOldest has last looked for copies to delete.
  size_t heardSinceLook = 0;
};
