#pragma once

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string_view>

// Makes or replaces the file; throws when it cannot.
inline void WriteTextFile(const std::filesystem::path& file, std::string_view text) {
  if (!(std::ofstream(file, std::ios::binary) << text << std::flush))
    throw std::runtime_error("Cannot write " + file.string());
}
