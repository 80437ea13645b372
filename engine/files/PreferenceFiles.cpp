#include "engine/files/PreferenceFiles.h"

#include <algorithm>

bool PreferenceFiles::Open(PreferenceEntries& entries, Sqlite::Access access) {
  const std::scoped_lock lock(writing, queueing);
  queued = {};
  // Drop what an earlier call of Open still had to write. That call may have read only a part of the entries.
  main.owed = spare.owed = {};
  main.awaitsAll = spare.awaitsAll = false;
  main.file.Open(access);
  if (!AreInUse()) spare.file.Open(access);
  // The player's save may be in a file that this user can't read. Write nothing in its place, so that the save is still
  // there when somebody corrects the file's permissions.
  const bool isForbidden = main.file.IsForbidden() || spare.file.IsForbidden();
  if (isForbidden && !main.file.HasContents() && !spare.file.HasContents()) {
    main.file.Close();
    spare.file.Close();
    return false;
  }
  // If one file can be used, the disk works. Then the other was refused because something is wrong with that file
  // itself, and it will be replaced.
  if (spare.file.Number() > 0) main.file.TreatRefusedAsDamaged();
  if (main.file.Number() > 0) spare.file.TreatRefusedAsDamaged();

  PreferenceDatabase::Contents inMain = main.file.Read();
  const int32_t spareNumber = spare.file.Number();
  // The spare file exists but is unreadable, so this is not the first start. An empty main file must have lost its
  // entries.
  const bool isMainLost = inMain.number == 0 && inMain.entries.empty() && spare.file.WasUnreadable();
  if (!inMain.isWhole || inMain.number < spareNumber || isMainLost) {
    Mend(std::move(inMain), entries);
    return IsOpen();
  }
  // Start with 1, because 0 means that a file is new.
  number = std::max(inMain.number, 1);
  entries = std::move(inMain.entries);
  if (inMain.number == 0) main.owed = PreferenceChanges::All(entries);
  if (spareNumber < number) spare.owed = PreferenceChanges::All(entries);
  return IsOpen();
}

void PreferenceFiles::Mend(PreferenceDatabase::Contents inMain, PreferenceEntries& entries) {
  PreferenceDatabase::Contents inSpare = spare.file.Read();
  const bool hasMainLess = inMain.entries.size() < inSpare.entries.size();
  const bool isSpareFurther = inSpare.number >= inMain.number;
  PreferenceDatabase::Contents& further = isSpareFurther ? inSpare : inMain;
  PreferenceDatabase::Contents& other = isSpareFurther ? inMain : inSpare;
  // A new file counts as whole although it is empty. The other file may still have entries, so they are merged.
  const bool isComplete = further.isWhole && further.number > 0;
  if (!isComplete) further.entries.merge(other.entries);
  entries = std::move(further.entries);
  number = further.number + 1;

  // Another process has the files open and may be writing, so they can look damaged. Don't repair them.
  if (AreInUse()) return;
  if (!inMain.isWhole || inMain.number == 0) {
    damage = isComplete        ? Preferences::Damage::Mended
             : entries.empty() ? Preferences::Damage::Lost
                               : Preferences::Damage::Partial;
  }
  main.owed = spare.owed = PreferenceChanges::All(entries);
  // Replace the file with fewer entries first, and the other one only if that has worked. So the entries are always in
  // one of the files, even if the game is killed here.
  if (hasMainLess) {
    if (Renew(main, inMain.isWhole, spare)) Renew(spare, inSpare.isWhole, main);
  } else {
    if (Renew(spare, inSpare.isWhole, main)) Renew(main, inMain.isWhole, spare);
  }
}

bool PreferenceFiles::Renew(Side& side, bool isWhole, const Side& other) {
  // A file that the disk refuses now may work again later. Leave it alone as long as the other file can take all
  // changes.
  const bool isLeftAlone = !side.file.IsOurs() && other.file.IsOpen();
  if (!isWhole && !isLeftAlone) keptAs = side.file.StartNewFile();
  return side.Write(number) || isLeftAlone;
}

int32_t PreferenceFiles::Number() {
  const std::scoped_lock lock(writing);
  return number;
}

void PreferenceFiles::Queue(PreferenceChanges changes) {
  const std::scoped_lock lock(queueing);
  queued.Add(std::move(changes));
}

bool PreferenceFiles::HasUnwritten() {
  const std::scoped_lock lock(writing, queueing);
  return !queued.IsEmpty() || (!main.owed.IsEmpty() && !spare.owed.IsEmpty());
}

void PreferenceFiles::Write() {
  const std::scoped_lock writer(writing);
  if (!IsOpen()) return;
  std::unique_lock queue(queueing);
  PreferenceChanges changes = std::exchange(queued, {});
  queue.unlock();
  if (!changes.IsEmpty()) {
    ++number;
    spare.owed.Add(changes);
    main.owed.Add(std::move(changes));
  }
  // Check the spare file once. Otherwise its damage would be noticed only when the main file is damaged too.
  if (!std::exchange(isSpareChecked, true) && spare.file.IsOpen() && !spare.file.Read().isWhole) spare.StartNewFile();
  // Write the spare file first, so that it is never older than the main file. Otherwise it could bring deleted entries
  // back when it replaces a damaged main file.
  const bool isSpared = spare.Write(number);
  failed = !main.Write(number) && !isSpared;
}

void PreferenceFiles::Side::StartNewFile() {
  file.StartNewFile();
  awaitsAll = !owed.deleteAllFirst;
}

bool PreferenceFiles::Side::Write(int32_t number) try {
  if (owed.IsEmpty() && !awaitsAll) return true;
  if (file.GetState() == PreferenceDatabase::State::Damaged) StartNewFile();
  if (!file.IsOpen() || (awaitsAll && !owed.deleteAllFirst)) return false;
  file.Commit(owed, number);
  owed = {};
  awaitsAll = false;
  return true;
} catch (const Sqlite::Error& error) {
  if (error.IsDamage()) StartNewFile();
  return false;
}
