#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct CandyLevelData;

// The one reader and the one check of level files, built-in and downloaded alike.
namespace LevelFile {

inline constexpr int kMaxSide = 100;

// Cleans the record, fills it from the text and checks it. A refused file is logged and leaves the record clean.
bool Read(CandyLevelData& level, std::string_view json);
// The built-in level at that path, named after its file. None when it is missing or refused.
std::shared_ptr<CandyLevelData> Load(std::string_view path);

// Why the level cannot be played, or none: an impossible size, an unknown kind, a square missing or listed twice,
// something that lies off the board, blocks that share a square. Lists and counts that are merely too long are cut
// to what fits, and a single area becomes a plain board.
std::optional<std::string> Check(CandyLevelData& level);

}  // namespace LevelFile
