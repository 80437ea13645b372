#pragma once

#include <filesystem>
#include <map>
#include <string>

// The SHA-256 of files, remembered between runs with their size and time of change, so that only what has changed is
// read: all of a game's content takes a second.
class KnownDigests {
 public:
  explicit KnownDigests(std::filesystem::path memory);
  ~KnownDigests();
  KnownDigests(const KnownDigests&) = delete;
  KnownDigests& operator=(const KnownDigests&) = delete;

  const std::string& Of(const std::filesystem::path& file);

 private:
  struct Entry {
    uintmax_t size = 0;
    int64_t time = 0;
    std::string digest;
  };

  const std::filesystem::path memory;
  std::map<std::string, Entry> known;
  // Only these are remembered again.
  std::map<std::string, Entry> asked;
  bool hasNews = false;
};
