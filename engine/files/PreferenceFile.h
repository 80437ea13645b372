#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <mutex>

#include "engine/files/Preferences.h"
#include "engine/files/Sqlite.h"
#include "engine/objects/Strings.h"

struct PreferenceChanges {
  bool IsEmpty() const { return !deleteAllFirst && entries.empty(); }
  void Add(PreferenceChanges later);

  bool deleteAllFirst = false;
  // None deletes the entry.
  StringMap<std::optional<Preferences::Value>> entries;
};

// The database behind Preferences. Write may run on any thread while the main thread queues more.
class PreferenceFile {
 public:
  // Without `flush` a transaction outlives the process, but not a power cut.
  PreferenceFile(std::filesystem::path path, bool flush) : path(std::move(path)), flush(flush) {}

  // Gives what can be read; false when nothing can be written afterwards.
  bool Read(StringMap<Preferences::Value>& entries);
  // The name under which Read has put an unreadable file aside, or empty.
  const std::string& KeptAs() const { return keptAs; }

  void Queue(PreferenceChanges changes);
  // All that is queued, as one transaction. What the disk refuses stays queued for the next time.
  void Write();
  bool HasUnwritten();
  bool HasFailed() const { return failed; }

 private:
  void OpenForWriting(StringMap<Preferences::Value>& entries);
  bool ReadOnly(StringMap<Preferences::Value>& entries) const;
  void Commit(const PreferenceChanges& changes);

  const std::filesystem::path path;
  const bool flush;
  std::string keptAs;
  std::atomic<bool> failed = false;

  std::mutex writing;
  std::unique_ptr<Sqlite> database;
  std::mutex queueing;
  PreferenceChanges queued;
};
