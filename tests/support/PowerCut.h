#pragma once

#include <filesystem>

namespace PowerCut {

// This process has flushed the file as long as it is now, so a power cut would leave it.
bool Spares(const std::filesystem::path& file);

}  // namespace PowerCut
