#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// A fresh folder that goes with this object; for the driver, tools and tests.
class TempFolder {
 public:
  TempFolder();
  TempFolder(const TempFolder&) = delete;
  TempFolder& operator=(const TempFolder&) = delete;
  ~TempFolder();

  const std::filesystem::path& Path() const { return path; }
  // Makes the folders on the way.
  void Write(std::string_view file, std::string_view bytes) const;
  // Empty when the file is missing.
  std::string Read(std::string_view file) const;

 private:
  std::filesystem::path path;
};
