#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// An open zip file. It may be read from several threads.
class Archive {
 public:
  // None when it cannot be read, holds a name that leaves its folder, or two that differ in letter case only. While
  // somebody still reads from an archive, another Open of its path gives the same one: an archive never changes.
  static std::shared_ptr<const Archive> Open(const std::filesystem::path& path);
  // Whether anybody still reads from it: it must stay on the disk until then.
  static bool IsInUse(const std::filesystem::path& path);

  explicit Archive(std::filesystem::path path);
  Archive(const Archive&) = delete;
  Archive& operator=(const Archive&) = delete;
  ~Archive();

  const std::filesystem::path& Path() const { return path; }
  // From the name in lower case to the name as it is spelt.
  const std::map<std::string, std::string, std::less<>>& Files() const { return files; }
  std::optional<std::string> Read(std::string_view lowerCaseName) const;

 private:
  bool Mount();
  bool Index(const std::string& folder);

  std::filesystem::path path;
  std::string mountPoint;
  bool mounted = false;
  std::map<std::string, std::string, std::less<>> files;
};
