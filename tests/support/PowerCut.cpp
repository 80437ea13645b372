#include "tests/support/PowerCut.h"

#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <map>
#include <mutex>

namespace {

std::mutex flushing;
// The length of each file when it was last flushed. The key is the file's inode, because a new file is renamed after it
// was flushed.
std::map<ino_t, off_t> flushed;

}  // namespace

// Replaces the system function for the whole process, also for the database library.
int fdatasync(int file) {
  struct stat status{};
  if (fstat(file, &status) == 0) {
    const std::scoped_lock lock(flushing);
    flushed[status.st_ino] = status.st_size;
  }
  return int(syscall(SYS_fdatasync, file));
}

bool PowerCut::Spares(const std::filesystem::path& file) {
  struct stat status{};
  const std::scoped_lock lock(flushing);
  return stat(file.c_str(), &status) == 0 && flushed.contains(status.st_ino) &&
         flushed[status.st_ino] == status.st_size;
}
