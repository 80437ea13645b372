#pragma once

#include <filesystem>
#include <string_view>

// A row of five moments for each power-up, pair and tool that has `name` in its own. False after any fault.
bool DrawPowerUpSheet(std::string_view name, const std::filesystem::path& file);
