#pragma once

struct CandyLevelModelData;

// Calls the managers of the level scene in their fixed orders. One that the scene lacks is passed over.
namespace AllBoardManagers {

void Clear();
void InitLevel(CandyLevelModelData& level);
void RegisterMove();

}  // namespace AllBoardManagers
