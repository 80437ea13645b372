#pragma once

#include <memory>

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/CandyLevelModelData.h"

struct LevelDifficultyAdjustment {
  bool isEasyMode = false;
  bool isHardMode = false;
  int hardnessFactor = 0;
};

// Turns checked level data into the running model, in three steps. On the way it registers goals, limits, pieces,
// obstacles and blocks with their managers: these must have been cleared, and are initialised afterwards.
namespace CandyLevelModelFactory {

// Squares, goals, limits, portals, tutorials and areas. Hard mode is taken back when it cannot apply.
std::shared_ptr<CandyLevelModelData> CreateCandyModel(const CandyLevelData& candyLevelData,
                                                      LevelDifficultyAdjustment& levelDifficultyAdjustment);
// The fixed pieces first, so that the random ones can avoid ready matches with them.
CandyLevelModelData& CreateDrops(CandyLevelModelData& levelModel, const CandyLevelData& levelData);
CandyLevelModelData& CreateObstaclesModel(CandyLevelModelData& candyLevelModel, const CandyLevelData& candyLevelData);

// The obstacles that have a manager of their own.
bool CheckIceAt(ObstacleItemType type);
bool CheckBreakableRope(ObstacleItemType type);
bool CheckRopeAt(ObstacleItemType type);
bool CheckBackCarpetAt(ObstacleItemType type);
bool ChickenFlyBird(ObstacleItemType type);

// The candy of a colour goal, else None.
DropItemType GetDropTypeOfTargetItemType(Match3TargetItemEnum goal);

}  // namespace CandyLevelModelFactory
