#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <memory>

#include "engine/files/Preferences.h"
#include "engine/files/Sqlite.h"
#include "engine/objects/Strings.h"

using PreferenceEntries = StringMap<Preferences::Value>;

struct PreferenceChanges {
  // Returns changes that replace everything in a file by `entries`.
  static PreferenceChanges All(const PreferenceEntries& entries);

  bool IsEmpty() const { return !deleteAllFirst && entries.empty(); }
  void Add(PreferenceChanges later);

  bool deleteAllFirst = false;
  // The new values by key. An empty optional deletes the entry.
  StringMap<std::optional<Preferences::Value>> entries;
};

// One database file of preferences. Each entry has a checksum, because a failing disk may return other bytes than were
// written. Each transaction raises the file's number: of two files, the one with the higher number is newer.
class PreferenceDatabase {
 public:
  struct Contents {
    PreferenceEntries entries;
    int32_t number = 0;
    // False if entries are missing or could not be read.
    bool isWhole = true;
  };

  enum class State { Closed, Open, Damaged, InUse, Refused };

  // With `flush`, each transaction survives a power cut. Without it, transactions survive only the end of the process.
  PreferenceDatabase(std::filesystem::path path, bool flush) : path(std::move(path)), flush(flush) {}

  // Opens the file for this process alone, and creates it if it is missing. GetState tells whether that worked.
  void Open(Sqlite::Access access);
  State GetState() const { return state; }
  bool IsOpen() const { return state == State::Open; }
  // True if the file is open, or is damaged and will be replaced by a new one.
  bool IsOurs() const { return state == State::Open || state == State::Damaged; }
  // True if Open found a file that was empty or could not be opened.
  bool WasUnreadable() const { return found == Found::Empty || (found == Found::Filled && !IsOpen()); }
  // True if there is a file that this user may not read, for example because another user has copied it here. Its
  // contents may be fine.
  bool IsForbidden() const;
  // True if there is a file that has been written to before and may be read.
  bool HasContents();
  void Close();
  // Call this if the disk works otherwise. If it has refused this file, for example because of bad sectors, the file
  // then counts as damaged and will be replaced.
  void TreatRefusedAsDamaged();
  // Returns all entries that can be read, even if the file could not be opened for writing.
  Contents Read();
  // Returns the number of the last transaction. 0 if the file is new or not open.
  int32_t Number();
  // Writes the changes in one transaction. Throws a Sqlite::Error if the disk refuses them.
  void Commit(const PreferenceChanges& changes, int32_t number);
  // Renames the file and opens a new one in its place. Returns the old file's new name.
  std::string StartNewFile();

 private:
  // What Open found on the disk. A new database gets its header at once, so an empty file has lost its contents.
  enum class Found { Nothing, Empty, Filled };
  Found Look() const;

  const std::filesystem::path path;
  const bool flush;
  std::atomic<State> state = State::Closed;
  Found found = Found::Nothing;
  std::unique_ptr<Sqlite> database;
};
