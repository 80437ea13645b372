#pragma once

#include <filesystem>
#include <string_view>

// A captioned row of five moments for each power-up, pair and tool with `name` in its title.
// False after any fault.
bool DrawPowerUpSheet(std::string_view name, const std::filesystem::path& file);
