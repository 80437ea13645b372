#pragma once

#include <string>
#include <vector>

struct CandyLevelData;

// The rules for the authors of levels. A level that follows them can be won. They include all checks of
// LevelFile::Check.
namespace LevelRules {

// Returns what is wrong with the level. Pass the level exactly as its file describes it. LevelFile::Check reduces
// numbers that are too high, and this function could then no longer report them.
std::vector<std::string> ProblemsOf(const CandyLevelData& level);

}  // namespace LevelRules
