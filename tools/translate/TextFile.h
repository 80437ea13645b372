#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <string_view>

// Returns "file:line" for the first line that contains `text`.
inline std::string PlaceInFile(const std::string& file, std::string_view content, std::string_view text) {
  const size_t at = content.find(text);
  const auto end = at == content.npos ? content.begin() : content.begin() + std::ptrdiff_t(at);
  return file + ":" + std::to_string(std::count(content.begin(), end, '\n') + 1);
}

// Creates or replaces the file. Throws if that isn't possible.
inline void WriteTextFile(const std::filesystem::path& file, std::string_view text) {
  if (!(std::ofstream(file, std::ios::binary) << text << std::flush))
    throw std::runtime_error("Cannot write " + file.string());
}
