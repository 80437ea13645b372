#include "game/board/powerups/MyMatch3BoosterManager.h"

#include "game/board/core/level/MyCandyLevelMaster.h"

bool MyMatch3BoosterManager::CheckDoublePropellerActive() const {
  return MyCandyLevelMaster::Instance->currentBoosters.selectionsOfBooster.contains(
      Match3BoosterType::DoublePropellers);
}
