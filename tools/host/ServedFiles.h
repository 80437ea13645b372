#pragma once

#include <filesystem>

#include "engine/objects/Strings.h"
#include "tools/host/Exchange.h"

// What games download. All who ask for a file within some seconds share one reading of it, unless it changes. For one
// thread.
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
