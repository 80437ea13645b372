#include "game/startup/boot/StorageSizeValidator.h"

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/ui/Terms.h"
#include "game/core/guards/MyDiskUtilities.h"
#include "game/core/store/MyDB.h"

namespace {

constexpr int64_t kMegabyte = 1 << 20;

// Includes some space for what the game downloads first.
int64_t MissingMegabytes() { return (MyDiskUtilities::AllocateSize - UserFiles::FreeSpace()) / kMegabyte + 2; }

}  // namespace

void StorageSizeValidator::Initialize() {
  UserFiles::SetReserve(&MyDiskUtilities::FreeBlock);
  LookAgain();
}

void StorageSizeValidator::LookAgain() {
  hindrance = Find();
  _hasSpace = hindrance == Hindrance::None;
}

StorageSizeValidator::Hindrance StorageSizeValidator::Find() {
  const Preferences::LockResult lock = Preferences::LockFiles();
  if (lock == Preferences::LockResult::Outdated) return Hindrance::Outdated;
  if (Preferences::AreInUse()) return Hindrance::OpenTwice;
  const bool hasReserve = MyDiskUtilities::AllocateBufferFile();
  if (!MyDB::IsNewGameFirstStart || (hasReserve && lock == Preferences::LockResult::Granted)) return Hindrance::None;
  // The disk is full if it takes an empty file, but not the reserve file. Otherwise the game isn't allowed to write.
  return MyDiskUtilities::AllocateBufferFileInternal(0) && !hasReserve ? Hindrance::Full : Hindrance::ReadOnly;
}

std::string StorageSizeValidator::Advice() const {
  switch (hindrance) {
    case Hindrance::OpenTwice: return Terms::Get("start.openTwice");
    case Hindrance::Full: return Terms::Get("start.full", {MissingMegabytes()});
    case Hindrance::ReadOnly: return Terms::Get("start.readOnly");
    case Hindrance::None:
    case Hindrance::Outdated: break;
  }
  return {};
}
