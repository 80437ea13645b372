#pragma once

#include <map>
#include <string>

#include "game/board/core/level/BoardManager.h"
#include "game/shell/helpers/SceneObject_IntDictionary.h"

class DeviceQualityHandler;
enum class ObstacleItemType;
struct CandyLevelData;

// Fills the bins of the object pool with what a level will need, so that its first matches create nothing.
// A bin that the scene has not configured is passed over.
class Match3CandyPoolManager final : public BoardManager<Match3CandyPoolManager> {
 public:
  static void Describe(Description<Match3CandyPoolManager>& type);

  void InitilizePool(const CandyLevelData& candyleveldata) { Prepare(candyleveldata, Names::Current); }
  // For scenes whose bins have the earlier names.
  void InitPool(const CandyLevelData& levelData) { Prepare(levelData, Names::Earlier); }
  // One copy for each obstacle of that family in the level, up to the most.
  void InitilizeObstacleParticlePool(ObstacleItemType obstacletype, std::string_view recylebinName, int maxAmount);
  void InitilizeBreakableRopeParticlePool();

 private:
  enum class Names { Current, Earlier };

  void Prepare(const CandyLevelData& level, Names names);
  bool RegisterBins() const;

  Ref<DeviceQualityHandler> m_deviceQualityController;
  SceneObject_IntDictionary poolDict;
  std::map<ObstacleItemType, int> obstacleAmounts;
};
