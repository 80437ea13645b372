/*
 * Grows or shrinks the reserve file in whole blocks. The file's size is the only record of how
 * many it holds, so the count is worked out anew each time, and every change goes through
 * AllocateBufferFileInternal.
 */
#include "game/core/guards/MyDiskUtilities.h"

#include "engine/files/UserFiles.h"

namespace MyDiskUtilities {

namespace {

constexpr char kFile[] = "buffer_file";

bool CutTo(int blockCount) { return UserFiles::Shorten(kFile, int64_t(blockCount) * BlockSize); }

}  // namespace

std::string AllocationFilePath() { return UserFiles::PathOf(kFile).string(); }

bool AllocateBufferFile() { return AllocateBufferFileInternal(DefaultBlockCount); }

bool AllocateBufferFileInternal(int blockCount) {
  blockCount = std::max(blockCount, 0);
  if (!UserFiles::Exists(kFile) && !UserFiles::Write(kFile, "")) return false;
  const int held = AllocatedBlockCount();
  // Nothing changes here, so no event is raised.
  if (held == blockCount) return true;
  // When shrinking, this does the whole job. When growing, it cuts off an incomplete last block:
  // 300000 bytes count as 2 blocks and become 262144, so that new blocks start at a block's edge.
  if (!CutTo(std::min(held, blockCount))) return false;
  // When shrinking, the difference is negative, so a full disk doesn't stop the release of blocks.
  if (UserFiles::FreeSpace() < int64_t(blockCount - held) * BlockSize) return false;
  const std::string _blockBytes(BlockSize, '\0');
  for (int count = held; count < blockCount; ++count) {
    if (UserFiles::Append(kFile, _blockBytes)) continue;
    // The disk is full. Give back what this call has taken, so that the save has room.
    CutTo(held);
    return false;
  }
  OnNumberOfBlockChanged.Raise(blockCount);
  return true;
}

int AllocatedBlockCount() { return int(UserFiles::Size(kFile).value_or(0) / BlockSize); }

bool FreeBlock() {
  const int held = AllocatedBlockCount();
  return held > 0 && AllocateBufferFileInternal(held - 1);
}

}  // namespace MyDiskUtilities
