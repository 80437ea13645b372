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
  // Whatever a file holds, it then holds these.
  static PreferenceChanges All(const PreferenceEntries& entries);

  bool IsEmpty() const { return !deleteAllFirst && entries.empty(); }
  void Add(PreferenceChanges later);

  bool deleteAllFirst = false;
  // None deletes the entry.
  StringMap<std::optional<Preferences::Value>> entries;
};

// One database file of preferences. Each entry has a sum, as a failing disk may give back other bytes than it took, and
// each transaction its number: of two files the one with the higher number is further.
class PreferenceDatabase {
 public:
  struct Contents {
    PreferenceEntries entries;
    int32_t number = 0;
    // False when something is missing.
    bool isWhole = true;
  };

  enum class State { Closed, Open, Damaged, InUse, Refused };

  // Without `flush` a transaction outlives the process, but not a power cut.
  PreferenceDatabase(std::filesystem::path path, bool flush) : path(std::move(path)), flush(flush) {}

  // Makes the file when there is none, and keeps other processes out.
  void Open(Sqlite::Access access);
  State GetState() const { return state; }
  bool IsOpen() const { return state == State::Open; }
  // Open, or about to begin anew.
  bool IsOurs() const { return state == State::Open || state == State::Damaged; }
  // There was a file, and it was empty or does not open.
  bool WasUnreadable() const { return found == Found::Empty || (found == Found::Filled && !IsOpen()); }
  // There is one that we may not read, such as a copy that somebody else has put there. It may be whole.
  bool IsForbidden() const;
  // There is one that has been written to, and may be read.
  bool HasContents();
  void Close();
  // For a file that the disk gives to nobody: its sectors fail, or it belongs to somebody else.
  void TreatRefusedAsDamaged();
  // Whatever can be read, also of a file that could not be opened.
  Contents Read();
  // 0 for a new file, and for one that is not open.
  int32_t Number();
  // Throws a Sqlite::Error when the disk does not take it.
  void Commit(const PreferenceChanges& changes, int32_t number);
  // Puts the file aside and opens a new one. Gives the name of the old one.
  std::string StartNewFile();

 private:
  // Before it was opened. Each begins with its head at once, so an empty one has lost all.
  enum class Found { Nothing, Empty, Filled };
  Found Look() const;

  const std::filesystem::path path;
  const bool flush;
  std::atomic<State> state = State::Closed;
  Found found = Found::Nothing;
  std::unique_ptr<Sqlite> database;
};
