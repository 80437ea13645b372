#pragma once

class Match3LimitsDataManager;
enum class Match3TargetItemEnum;

// What keeps play in the active area of a level that is played in parts.
namespace AreaNeeds {

bool IsAnythingLeft(const Match3LimitsDataManager& limits);
// Whether play stays for that goal until it is met or the area has given all. It leaves others behind.
bool IsWaitedFor(Match3TargetItemEnum goal);

}  // namespace AreaNeeds
