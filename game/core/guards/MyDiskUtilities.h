#pragma once

#include <string>

#include "engine/objects/Event.h"

// Manages the reserve file, 4 MiB on the disk. If there is room for it at the start, there is room for the save. When
// the disk is full later, the file gives its blocks back one by one, and the save takes their place.
namespace MyDiskUtilities {

inline constexpr int DefaultBlockCount = 32;
inline constexpr int BlockSize = 131072;
inline constexpr int AllocateSize = DefaultBlockCount * BlockSize;

// Raised with the new number of blocks.
inline Event<int> OnNumberOfBlockChanged;

std::string AllocationFilePath();
// These two create the reserve file or change its size. If the disk is full, they return false, and the file keeps its
// size.
bool AllocateBufferFile();
bool AllocateBufferFileInternal(int blockCount);
int AllocatedBlockCount();
// Makes the reserve file one block smaller. Returns false if it has no block left.
bool FreeBlock();

}  // namespace MyDiskUtilities
