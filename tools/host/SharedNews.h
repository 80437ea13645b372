#pragma once

#include <array>
#include <unordered_map>

#include "engine/cloud/DocumentStore.h"
#include "tools/host/ChangeLog.h"

// What has changed in the places that all may read. Each changed document is fetched once for all who follow its place,
// whatever their queries and cursors.
class SharedNews {
 public:
  explicit SharedNews(const ChangeLog& log) : log(log) {}

  // `seen` is the cursor with which the follower was told of the change. None when he has missed too much, or may not
  // ask that.
  std::optional<DocumentNews> Read(DocumentStore& store, const DocumentSelection& selection, const std::string& user,
                                   const std::string& cursor, const std::string& seen);

 private:
  struct Copy {
    std::shared_ptr<const Document> document;
    // It holds all that had changed by then.
    uint64_t step = 0;
  };
  struct Shelf {
    // Held while they are fetched, so that the others who ask wait for them.
    std::mutex mutex;
    // Whole ones, and those that stand in lists.
    std::unordered_map<std::string, Copy> whole;
    std::unordered_map<std::string, Copy> listed;
    size_t bytes = 0;
  };

  // If another server has told him, or another's cursor is his, this one may not have heard of all that yet.
  std::optional<ChangeLog::Changes> Ask(DocumentStore& store, const std::string& collection,
                                        const std::string& cursor) const;
  std::vector<std::shared_ptr<const Document>> Fetch(DocumentStore& store, const DocumentSelection& selection,
                                                     const std::vector<ChangeLog::Change>& changes);
  void Fill(Shelf& shelf, DocumentStore& store, const DocumentSelection& selection,
            const std::vector<std::string>& paths) const;

  const ChangeLog& log;
  std::array<Shelf, 16> shelves;
};
