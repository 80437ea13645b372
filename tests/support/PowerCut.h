#pragma once

#include <filesystem>

namespace PowerCut {

// Returns true if the whole file would survive a power cut, because this process has flushed it at its present length.
bool Spares(const std::filesystem::path& file);

}  // namespace PowerCut
