#pragma once

#include <limits>

#include "game/board/core/kinds/Match3TargetItemEnum.h"

struct CandyLevelData;

namespace GoalSupply {

inline constexpr int kEndless = std::numeric_limits<int>::max();

// The most of that goal which the level's board, blocks and spawners can ever give.
int Of(const CandyLevelData& level, Match3TargetItemEnum goal);

}  // namespace GoalSupply
