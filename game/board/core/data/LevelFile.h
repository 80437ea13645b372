#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct CandyLevelData;

// Reads and checks level files, both the built-in and the downloaded ones.
namespace LevelFile {

inline constexpr int kMaxSide = 100;

// Fills `level` from the text and checks it. If the level is refused, logs the reason, resets `level` and returns
// false.
bool Read(CandyLevelData& level, std::string_view json);
// Returns the built-in level at this path, named after its file. Null if the file is missing or refused.
std::shared_ptr<CandyLevelData> Load(std::string_view path);

// Returns why the level can't be played, or nothing if it can. Reasons are an impossible size, an unknown kind, a
// square that is missing or listed twice, something outside the board, and blocks that share a square.
// Lists and counts that are only too long don't count as problems: they are shortened. If the level has a single area,
// the area is removed, because a level without areas is played as a whole.
std::optional<std::string> Check(CandyLevelData& level);

}  // namespace LevelFile
