/*
 * Makes a uniquely named folder under the system's temporary directory, reads and writes files in
 * it, and removes it all in the destructor.
 */
#include "engine/files/TempFolder.h"

#include <cstdlib>
#include <fstream>
#include <stdexcept>

TempFolder::TempFolder() {
  std::string pattern = std::filesystem::temp_directory_path() / "manor-XXXXXX";
  // mkdtemp replaces the six X in place, so `pattern` then holds the real name.
  if (!mkdtemp(pattern.data())) throw std::runtime_error("no temporary folder can be made");
  path = pattern;
}

TempFolder::~TempFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(path, ignored);
}

void TempFolder::Write(std::string_view file, std::string_view bytes) const {
  std::filesystem::create_directories((path / file).parent_path());
  std::ofstream(path / file, std::ios::binary) << bytes;
}

std::string TempFolder::Read(std::string_view file) const {
  std::ifstream stream(path / file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}
