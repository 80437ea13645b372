#include "game/startup/boot/StorageSizeValidator.h"

#include "game/core/guards/MyDiskUtilities.h"

void StorageSizeValidator::Initialize() { _hasSpace = MyDiskUtilities::AllocateBufferFile(); }
