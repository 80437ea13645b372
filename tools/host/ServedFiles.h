#pragma once

#include <filesystem>

#include "engine/objects/Strings.h"
#include "tools/host/Exchange.h"

// Serves the files that games download. A file stays in memory for ten seconds after it was read, unless it changes on
// the disk. Only one thread may use this class.
class ServedFiles {
 public:
  // Serves nothing when the folder's name is empty.
  explicit ServedFiles(std::filesystem::path folder) : folder(std::move(folder)) {}

  HttpAnswer Answer(const HttpRequest& request);

 private:
  struct File {
    HttpAnswer answer;
    std::filesystem::file_time_type written;
    std::chrono::steady_clock::time_point keptUntil;
  };

  const std::filesystem::path folder;
  StringMap<File> files;
};
