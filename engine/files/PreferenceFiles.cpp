#include "engine/files/PreferenceFiles.h"

#include <algorithm>

bool PreferenceFiles::Open(PreferenceEntries& entries, Sqlite::Access access) {
  const std::scoped_lock lock(writing, queueing);
  queued = {};
  // By an earlier attempt, which may have seen less.
  main.owed = spare.owed = {};
  main.awaitsAll = spare.awaitsAll = false;
  main.file.Open(access);
  if (!AreInUse()) spare.file.Open(access);
  // The save waits for whoever gives it back to the player, and nothing goes in its place.
  const bool isForbidden = main.file.IsForbidden() || spare.file.IsForbidden();
  if (isForbidden && !main.file.HasContents() && !spare.file.HasContents()) {
    main.file.Close();
    spare.file.Close();
    return false;
  }
  // Where the disk takes one of them, the other is refused for what is wrong with itself, and is replaced.
  if (spare.file.Number() > 0) main.file.TreatRefusedAsDamaged();
  if (main.file.Number() > 0) spare.file.TreatRefusedAsDamaged();

  PreferenceDatabase::Contents inMain = main.file.Read();
  const int32_t spareNumber = spare.file.Number();
  // Beside one that does not open, a new main file is what is left of the old one.
  const bool isMainLost = inMain.number == 0 && inMain.entries.empty() && spare.file.WasUnreadable();
  if (!inMain.isWhole || inMain.number < spareNumber || isMainLost) {
    Mend(std::move(inMain), entries);
    return IsOpen();
  }
  // 0 is that of a new file.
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
  // A new file is whole, and yet has nothing to say beside what is left of the other.
  const bool isComplete = further.isWhole && further.number > 0;
  if (!isComplete) further.entries.merge(other.entries);
  entries = std::move(further.entries);
  number = further.number + 1;

  // What another process has open looks half written.
  if (AreInUse()) return;
  if (!inMain.isWhole || inMain.number == 0) {
    damage = isComplete        ? Preferences::Damage::Mended
             : entries.empty() ? Preferences::Damage::Lost
                               : Preferences::Damage::Partial;
  }
  main.owed = spare.owed = PreferenceChanges::All(entries);
  // One after the other, and first the one that has less to lose, so that all of it stands somewhere at any time.
  if (hasMainLess) {
    if (Renew(main, inMain.isWhole, spare)) Renew(spare, inSpare.isWhole, main);
  } else {
    if (Renew(spare, inSpare.isWhole, main)) Renew(main, inMain.isWhole, spare);
  }
}

bool PreferenceFiles::Renew(Side& side, bool isWhole, const Side& other) {
  // What the disk refuses today may come back, so it stays where it is while the other takes all changes.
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
  // Nobody would else look at it until it is needed.
  if (!std::exchange(isSpareChecked, true) && spare.file.IsOpen() && !spare.file.Read().isWhole) spare.StartNewFile();
  // The spare first, so that nothing comes back from it that was deleted on purpose.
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
