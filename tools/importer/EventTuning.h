#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Writes the events' schedules and the prizes of the car race as JSON files, and reads the edited files back.
namespace EventTuning {

// Writes schedules.json, calendar.json (the same for a spreadsheet) and race-prizes.json. Returns their paths.
std::vector<std::string> WriteTo(const std::filesystem::path& folder);
// Reads schedules.json and race-prizes.json from the folder, if they are there, and changes the authors' files in
// `content`. Returns the paths of the changed files.
std::vector<std::string> TakeFrom(const std::filesystem::path& folder, const std::filesystem::path& content);

}  // namespace EventTuning
