#pragma once

struct CandyLevelModelData;

// Calls the managers of the level scene. Each of these functions has its own fixed order, and skips managers that the
// scene doesn't have.
namespace AllBoardManagers {

void Clear();
void InitLevel(CandyLevelModelData& level);
void RegisterMove();

}  // namespace AllBoardManagers
