#pragma once

#include <atomic>
#include <mutex>

#include "engine/files/PreferenceDatabase.h"

// The two files behind Preferences. Both take every change, and a start goes on with the one that is further; where
// that is damaged, the other fills the gaps. Write may run on any thread while the main thread queues more.
class PreferenceFiles {
 public:
  PreferenceFiles(const std::filesystem::path& main, const std::filesystem::path& spare, bool flush)
      : main(main, flush), spare(spare, flush) {}

  // Gives what can be read; false when nothing can be written afterwards. Then it may be tried again, and what has been
  // queued meanwhile goes.
  bool Open(PreferenceEntries& entries, Sqlite::Access access);
  bool IsOpen() const { return main.file.IsOpen() || spare.file.IsOpen(); }
  bool AreInUse() const { return main.file.GetState() == PreferenceDatabase::State::InUse; }
  Preferences::Damage FoundDamage() const { return damage; }
  // Of the last change that is known of.
  int32_t Number();
  // The name under which Open has put an unreadable file aside, or empty.
  const std::string& KeptAs() const { return keptAs; }

  void Queue(PreferenceChanges changes);
  // All that is queued, as one transaction. What the disk refuses stays queued for the next time.
  void Write();
  bool HasUnwritten();
  bool HasFailed() const { return failed; }
  // A file has turned out to be damaged, and the new one waits for PreferenceChanges::All.
  bool AwaitsAll() const { return main.awaitsAll || spare.awaitsAll; }

 private:
  struct Side {
    Side(const std::filesystem::path& path, bool flush) : file(path, flush) {}
    // False when it still lacks something.
    bool Write(int32_t number);
    void StartNewFile();

    PreferenceDatabase file;
    PreferenceChanges owed;
    std::atomic<bool> awaitsAll = false;
  };

  void Mend(PreferenceDatabase::Contents inMain, PreferenceEntries& entries);
  // Gives it all entries, in a new file where the old one is not whole. False when the disk takes none.
  bool Renew(Side& side, bool isWhole, const Side& other);

  // The main file is the lock: it is opened first and closed last.
  Side main;
  Side spare;
  bool isSpareChecked = false;
  // Each change raises it.
  int32_t number = 0;
  Preferences::Damage damage = Preferences::Damage::None;
  std::string keptAs;
  std::atomic<bool> failed = false;

  std::mutex writing;
  std::mutex queueing;
  PreferenceChanges queued;
};
