#pragma once

#include <string>
#include <vector>

struct CandyLevelData;

// What an authored level must keep to so that it can be won. Stricter than LevelFile::Check, which it includes.
namespace LevelRules {

// Takes the record as it stands in the file, before anything was cut to fit.
std::vector<std::string> ProblemsOf(const CandyLevelData& level);

}  // namespace LevelRules
