#include "engine/files/FolderWatch.h"

#include <sys/inotify.h>
#include <unistd.h>

#include <utility>

FolderWatch::FolderWatch() : notices(inotify_init1(IN_NONBLOCK | IN_CLOEXEC)) {}

FolderWatch::~FolderWatch() {
  if (notices >= 0) close(notices);
}

void FolderWatch::Add(const std::filesystem::path& folder) {
  // A file that is being written is reported when it is closed. Before that, only a part of it could be read.
  constexpr uint32_t kChanges = IN_CLOSE_WRITE | IN_CREATE | IN_DELETE | IN_MOVE | IN_DELETE_SELF | IN_MOVE_SELF;
  if (inotify_add_watch(notices, folder.c_str(), kChanges | IN_ONLYDIR) < 0) isIncomplete = true;
}

bool FolderWatch::TakeChange() {
  bool hasChange = std::exchange(isIncomplete, false);
  // What has changed doesn't matter, so only empty the queue.
  char ignored[4096];
  while (read(notices, ignored, sizeof ignored) > 0) hasChange = true;
  return hasChange;
}
