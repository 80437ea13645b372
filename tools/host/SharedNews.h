#pragma once

#include <array>
#include <unordered_map>

#include "engine/cloud/DocumentStore.h"
#include "tools/host/ChangeLog.h"

// Returns what has changed in the places that everybody may read. Each changed document is read only once for all
// players who follow its place, even if their queries and cursors differ.
class SharedNews {
 public:
  explicit SharedNews(const ChangeLog& log) : log(log) {}

  // Returns the changes since `cursor`. `seen` is the cursor that the player got with the report of the change. Returns
  // nothing if the player has missed too much, or may not make this query.
  std::optional<DocumentNews> Read(DocumentStore& store, const DocumentSelection& selection, const std::string& user,
                                   const std::string& cursor, const std::string& seen);

 private:
  struct Copy {
    std::shared_ptr<const Document> document;
    // The copy contains all changes up to this step of the ChangeLog.
    uint64_t step = 0;
  };
  struct Shelf {
    // Locked while documents are being read, so that others who need them wait for the result.
    std::mutex mutex;
    // The first has documents as players see them when they read a single one. The second has them as they appear in
    // lists, with shortened fields.
    std::unordered_map<std::string, Copy> whole;
    std::unordered_map<std::string, Copy> listed;
    size_t bytes = 0;
  };

  // Asks the database for the changes instead of the log. This is needed if another server has reported the change or
  // made the cursor: this server may not have noticed the change yet.
  std::optional<ChangeLog::Changes> Ask(DocumentStore& store, const std::string& collection,
                                        const std::string& cursor) const;
  std::vector<std::shared_ptr<const Document>> Fetch(DocumentStore& store, const DocumentSelection& selection,
                                                     const std::vector<ChangeLog::Change>& changes);
  void Fill(Shelf& shelf, DocumentStore& store, const DocumentSelection& selection,
            const std::vector<std::string>& paths) const;

  const ChangeLog& log;
  std::array<Shelf, 16> shelves;
};
