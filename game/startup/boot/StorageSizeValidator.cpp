#include "game/startup/boot/StorageSizeValidator.h"

#include "@MyDiskUtilities.h"

void StorageSizeValidator::Initialize() { _hasSpace = MyDiskUtilities::AllocateBufferFile(); }
