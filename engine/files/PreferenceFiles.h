#pragma once

#include <atomic>
#include <mutex>

#include "engine/files/PreferenceDatabase.h"

// The two files in which Preferences are stored. Both get every change. The next start uses the one with the higher
// number, and if that file is damaged, the other one fills the gaps. Write may run on a worker while the main thread
// queues more changes.
class PreferenceFiles {
 public:
  PreferenceFiles(const std::filesystem::path& main, const std::filesystem::path& spare, bool flush)
      : main(main, flush), spare(spare, flush) {}

  // Opens the files and reads everything that can be read into `entries`. Returns false if no file can be written to.
  // You can then call Open again later, but that drops the changes queued in the meantime.
  bool Open(PreferenceEntries& entries, Sqlite::Access access);
  bool IsOpen() const { return main.file.IsOpen() || spare.file.IsOpen(); }
  bool AreInUse() const { return main.file.GetState() == PreferenceDatabase::State::InUse; }
  Preferences::Damage FoundDamage() const { return damage; }
  // Returns the number of the last transaction; see `number`.
  int32_t Number();
  // The name under which Open has kept a damaged file. Empty if there was none.
  const std::string& KeptAs() const { return keptAs; }

  void Queue(PreferenceChanges changes);
  // Writes all queued changes in one transaction. Changes that the disk refuses are tried again with the next call.
  void Write();
  bool HasUnwritten();
  bool HasFailed() const { return failed; }
  // True if a file turned out to be damaged and has been replaced by an empty one. Queue PreferenceChanges::All to fill
  // it.
  bool AwaitsAll() const { return main.awaitsAll || spare.awaitsAll; }

 private:
  struct Side {
    Side(const std::filesystem::path& path, bool flush) : file(path, flush) {}
    // Writes what this file still lacks. Returns false if something is still missing afterwards.
    bool Write(int32_t number);
    void StartNewFile();

    PreferenceDatabase file;
    PreferenceChanges owed;
    std::atomic<bool> awaitsAll = false;
  };

  void Mend(PreferenceDatabase::Contents inMain, PreferenceEntries& entries);
  // Writes all entries to a file, or to a new one in its place if it is not whole. Returns false if the disk refuses
  // them.
  bool Renew(Side& side, bool isWhole, const Side& other);

  // The process that opens the main file owns both files. Keep `main` declared first, so that it is closed last.
  Side main;
  Side spare;
  bool isSpareChecked = false;
  // The number of the last transaction. Each one raises it by 1. A higher number in one of the files shows that this
  // file is newer.
  int32_t number = 0;
  Preferences::Damage damage = Preferences::Damage::None;
  std::string keptAs;
  std::atomic<bool> failed = false;

  std::mutex writing;
  std::mutex queueing;
  PreferenceChanges queued;
};
