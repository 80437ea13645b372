#pragma once

#include <map>
#include <string>

#include "game/board/core/level/BoardManager.h"
#include "game/shell/helpers/SceneObject_IntDictionary.h"

class DeviceQualityHandler;
enum class ObstacleItemType;
struct CandyLevelData;

// Fills the object pool with the copies that a level will need, so that the first matches don't have to create them.
// The pool has a bin for each template. Bins that the scene doesn't have are skipped.
class Match3CandyPoolManager final : public BoardManager<Match3CandyPoolManager> {
 public:
  static void Describe(Description<Match3CandyPoolManager>& type);

  void InitilizePool(const CandyLevelData& candyleveldata) { Prepare(candyleveldata, Names::Current); }
  // For scenes whose bins have older names, such as "ColorDrop" instead of "SimpleColorDrop".
  void InitPool(const CandyLevelData& levelData) { Prepare(levelData, Names::Earlier); }
  // Makes one copy for each obstacle of this type in the level, but at most `maxAmount`.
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
