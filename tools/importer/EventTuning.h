#pragma once

#include <filesystem>
#include <string>
#include <vector>

// When the events run and what the race pays, as texts that can be edited and taken back.
namespace EventTuning {

// schedules.json, calendar.json (for a spreadsheet) and race-prizes.json. Gives the files.
std::vector<std::string> WriteTo(const std::filesystem::path& folder);
// Takes the first and the last of them, where they lie there, into the authors' files below `content`. Gives the files
// that have changed.
std::vector<std::string> TakeFrom(const std::filesystem::path& folder, const std::filesystem::path& content);

}  // namespace EventTuning
