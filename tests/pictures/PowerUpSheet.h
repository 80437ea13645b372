#pragma once

#include <filesystem>
#include <string_view>

// Draws a sheet that explains power-ups, pairs of them and tools. Each with `name` in its title gets a row with five
// pictures. Returns false if there is none, or after any fault.
bool DrawPowerUpSheet(std::string_view name, const std::filesystem::path& file);
