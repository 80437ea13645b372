#pragma once

class Match3LimitsDataManager;

// What keeps play in the active area of a level that is played in parts.
namespace AreaNeeds {

bool IsAnythingLeft(const Match3LimitsDataManager& limits);

}  // namespace AreaNeeds
