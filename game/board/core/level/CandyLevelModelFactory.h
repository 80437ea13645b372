#pragma once

#include <memory>

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/CandyLevelModelData.h"

struct LevelDifficultyAdjustment {
  bool isEasyMode = false;
  bool isHardMode = false;
  int hardnessFactor = 0;
};

// Builds the running model from the data of a checked level, in three steps. The steps also register goals, limits,
// pieces, obstacles and blocks with their managers. So call AllBoardManagers::Clear before them, and
// AllBoardManagers::InitLevel afterwards.
namespace CandyLevelModelFactory {

// The first step: squares, goals, limits, portals, tutorials and areas. Sets `isHardMode` to false if this level can't
// be made harder.
std::shared_ptr<CandyLevelModelData> CreateCandyModel(const CandyLevelData& candyLevelData,
                                                      LevelDifficultyAdjustment& levelDifficultyAdjustment);
// The second step: pieces. The fixed ones are placed first, so that the random ones can get colours that don't match
// them at once.
CandyLevelModelData& CreateDrops(CandyLevelModelData& levelModel, const CandyLevelData& levelData);
CandyLevelModelData& CreateObstaclesModel(CandyLevelModelData& candyLevelModel, const CandyLevelData& candyLevelData);

// Tests for the obstacles that have managers of their own.
bool CheckIceAt(ObstacleItemType type);
bool CheckBreakableRope(ObstacleItemType type);
bool CheckRopeAt(ObstacleItemType type);
bool CheckBackCarpetAt(ObstacleItemType type);
bool ChickenFlyBird(ObstacleItemType type);

// Returns the candy that a goal for a colour counts, or None for any other goal.
DropItemType GetDropTypeOfTargetItemType(Match3TargetItemEnum goal);

}  // namespace CandyLevelModelFactory
