#pragma once

#include <map>
#include <mutex>
#include <span>

#include "engine/cloud/DocumentNews.h"

// What has changed of late, in the steps in which this server has seen it. A cursor is the store's, which every server
// understands, and the step that goes with it, which only this one does.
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

  // The store's part of a cursor.
  static std::string StoreCursor(const std::string& cursor) { return cursor.substr(0, cursor.find(kSign)); }

  // What the store tells of all places.
  void Add(const ChangedPlaces& changed);
  // Empty before the first look.
  std::string Present() const;
  // Goes up with each look that finds something.
  uint64_t Step() const;
  // False for another server's cursor.
  bool Knows(const std::string& cursor) const;
  // None when the cursor is another server's, or too old.
  std::optional<ChangedPlaces> Since(const std::string& cursor, const std::vector<std::string>& places) const;
  std::optional<Changes> In(const std::string& collection, const std::string& cursor) const;
  // The step of that document's last change, or a later one.
  uint64_t LastChangeOf(const std::string& path) const;

 private:
  static constexpr char kSign = '@';
  // Each document once, the latest last.
  struct Recent {
    std::vector<Change> changes;
    // All that came later is there.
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
  // What changed up to here may have been forgotten.
  uint64_t floor = 0;
  size_t count = 0;
  std::map<std::string, Recent, std::less<>> places;
};
