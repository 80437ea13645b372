#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// A new temporary folder, which is deleted with this object. For the driver, tools and tests.
class TempFolder {
 public:
  TempFolder();
  TempFolder(const TempFolder&) = delete;
  TempFolder& operator=(const TempFolder&) = delete;
  ~TempFolder();

  const std::filesystem::path& Path() const { return path; }
  // Creates missing folders too.
  void Write(std::string_view file, std::string_view bytes) const;
  // Returns an empty text if the file is missing.
  std::string Read(std::string_view file) const;

 private:
  std::filesystem::path path;
};
