#pragma once

#include <string>

#include "engine/objects/Event.h"

// The reserve file. It proves at the start that the device has room to save, and gives it back to the save when the
// disk fills up.
namespace MyDiskUtilities {

inline constexpr int DefaultBlockCount = 32;
inline constexpr int BlockSize = 131072;
inline constexpr int AllocateSize = DefaultBlockCount * BlockSize;

// With the new count.
inline Event<int> OnNumberOfBlockChanged;

std::string AllocationFilePath();
// Allocating the buffer file is false when the disk is full; then the file is as it was.
bool AllocateBufferFile();
bool AllocateBufferFileInternal(int blockCount);
int AllocatedBlockCount();
// False when there is none.
bool FreeBlock();

}  // namespace MyDiskUtilities
