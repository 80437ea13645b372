#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <string_view>

// "file:line" of the first line that has the text.
inline std::string PlaceInFile(const std::string& file, std::string_view content, std::string_view text) {
  const size_t at = content.find(text);
  const auto end = at == content.npos ? content.begin() : content.begin() + std::ptrdiff_t(at);
  return file + ":" + std::to_string(std::count(content.begin(), end, '\n') + 1);
}

// Makes or replaces the file; throws when it cannot.
inline void WriteTextFile(const std::filesystem::path& file, std::string_view text) {
  if (!(std::ofstream(file, std::ios::binary) << text << std::flush))
    throw std::runtime_error("Cannot write " + file.string());
}
