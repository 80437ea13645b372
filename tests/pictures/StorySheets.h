#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/run/Device.h"

// Sheets with every line of the story as the game shows it, for all tasks with `name` in a scene's name. They and the
// single pictures come into `folder`. False after any fault.
bool DrawStorySheets(std::string_view name, const Device& device, const std::string& language, size_t jobs,
                     const std::filesystem::path& folder);
