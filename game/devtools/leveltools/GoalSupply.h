#pragma once

#include <limits>

enum class Match3TargetItemEnum;
struct CandyLevelData;

namespace GoalSupply {

inline constexpr int kEndless = std::numeric_limits<int>::max();

// The most of that goal which the level's board, blocks and spawners can ever give.
int Of(const CandyLevelData& level, Match3TargetItemEnum goal);

}  // namespace GoalSupply
