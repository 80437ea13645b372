#pragma once

#include <limits>

enum class Match3TargetItemEnum;
struct CandyLevelData;
struct MultiBoardBaseData;

namespace GoalSupply {

inline constexpr int kEndless = std::numeric_limits<int>::max();

// Returns the maximum number of items that the level can provide for this goal, or kEndless. Counts what lies on the
// board, what blocks contain, and what spawners create.
int MaxItemsFor(const CandyLevelData& level, Match3TargetItemEnum goal);
// Some levels are played in several areas, one after the other. Returns how many items for the goal lie in this area
// from the start, if play stays there until they are collected. Otherwise returns 0.
int AwaitedItemsIn(const MultiBoardBaseData& area, const CandyLevelData& level, Match3TargetItemEnum goal);
// Returns how many items for the goal a level with several areas is sure to provide. Play leaves an area as soon as
// nothing there is waited for. So what spawners create only counts in the last area.
int OfAreas(const CandyLevelData& level, Match3TargetItemEnum goal);

}  // namespace GoalSupply
