#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/run/Device.h"

// Draws sheets with every line of the story as the game shows it, for all tasks that have a scene with `name` in its
// name. Deletes `folder` first, then saves the sheets and the single pictures there. Returns false if there is no such
// scene, or after any fault.
bool DrawStorySheets(std::string_view name, const Device& device, const std::string& language, size_t jobs,
                     const std::filesystem::path& folder);
