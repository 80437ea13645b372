#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// An open zip file. Several threads may read it at the same time.
class Archive {
 public:
  // Opens the archive at `path`. Returns null if it can't be read, contains a name that leaves its folder, or contains
  // two names that differ only in letter case. As long as an archive is in use, opening it again returns the same
  // object. That is safe because archives never change.
  static std::shared_ptr<const Archive> Open(const std::filesystem::path& path);
  // Returns whether the archive at `path` is still in use. Don't delete the file before that ends.
  static bool IsInUse(const std::filesystem::path& path);

  explicit Archive(std::filesystem::path path);
  Archive(const Archive&) = delete;
  Archive& operator=(const Archive&) = delete;
  ~Archive();

  const std::filesystem::path& Path() const { return path; }
  // Maps each file's name in lower case to the name as the archive spells it.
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
