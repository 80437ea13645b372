#include "tests/support/PowerCut.h"

#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <map>
#include <mutex>

namespace {

std::mutex flushing;
// By the file's number, as a new file gets its name later.
std::map<ino_t, off_t> flushed;

}  // namespace

// The database's own calls come here too.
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
