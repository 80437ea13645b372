#pragma once

class Match3LimitsDataManager;
enum class Match3TargetItemEnum;

// Large levels are played in parts, one area of the board after the other. AreaNeeds tells what keeps play in the
// active area.
namespace AreaNeeds {

bool IsAnythingLeft(const Match3LimitsDataManager& limits);
// True if play stays in an area until the goal is met, or the area has nothing left for it. Other goals don't keep play
// there.
bool IsWaitedFor(Match3TargetItemEnum goal);

}  // namespace AreaNeeds
