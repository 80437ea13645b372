#pragma once

#include <map>
#include <mutex>
#include <span>

#include "engine/cloud/DocumentNews.h"

// Remembers the latest changes that this server has noticed in the database. Each time it notices some, it counts a
// step. So a cursor has two parts: the database's own cursor, which every server understands, and the number of the
// step, which only this server understands.
class ChangeLog {
 public:
  struct Change {
    std::string id;
    uint64_t step;
  };
  struct Changes {
    std::vector<Change> documents;
    std::string cursor;
  };

  ChangeLog();

  // Returns the database's part of a cursor.
  static std::string StoreCursor(const std::string& cursor) { return cursor.substr(0, cursor.find(kSign)); }

  // Adds what DocumentStore::ChangedSince has returned for all places.
  void Add(const ChangedPlaces& changed);
  // Returns the cursor for the present moment. Empty before the first call of `Add`.
  std::string Present() const;
  // Returns the number of the latest step. It rises with each `Add` that brings a change.
  uint64_t Step() const;
  // Returns false if another server made the cursor.
  bool Knows(const std::string& cursor) const;
  // Since returns which of these places have changed since the cursor was made. A place is the path of a collection or
  // of a document. In returns which documents of one collection have changed. Both return nothing if the cursor is too
  // old or comes from another server.
  std::optional<ChangedPlaces> Since(const std::string& cursor, const std::vector<std::string>& places) const;
  std::optional<Changes> In(const std::string& collection, const std::string& cursor) const;
  // Returns the step in which the document last changed, or a later one if that isn't known any more.
  uint64_t LastChangeOf(const std::string& path) const;

 private:
  static constexpr char kSign = '@';
  // The changes in one collection. Each document is there once, and the latest change comes last.
  struct Recent {
    std::vector<Change> changes;
    // `changes` has all changes after this step.
    uint64_t since = 0;
  };

  std::optional<uint64_t> StepOf(const std::string& cursor) const;
  static std::span<const Change> After(uint64_t since, const Recent& recent);
  std::string Cursor() const;
  void Note(const std::string& path);
  void ForgetOldest();

  const std::string name;
  mutable std::mutex mutex;
  std::string storeCursor;
  uint64_t step = 1;
  // Changes up to this step may have been removed from the log.
  uint64_t floor = 0;
  size_t count = 0;
  std::map<std::string, Recent, std::less<>> collections;
};
