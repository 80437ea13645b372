#pragma once

#include <limits>

enum class Match3TargetItemEnum;
struct CandyLevelData;
struct MultiBoardBaseData;

namespace GoalSupply {

inline constexpr int kEndless = std::numeric_limits<int>::max();

// The most of that goal which the level's board, blocks and spawners can ever give.
int Of(const CandyLevelData& level, Match3TargetItemEnum goal);
// Of a level that is played in areas: what lies in that one from the start, and holds play there while it is wanted.
int AwaitedIn(const MultiBoardBaseData& area, const CandyLevelData& level, Match3TargetItemEnum goal);
// What all areas are sure to give. Those before the last are left as soon as nothing there is waited for.
int OfAreas(const CandyLevelData& level, Match3TargetItemEnum goal);

}  // namespace GoalSupply
