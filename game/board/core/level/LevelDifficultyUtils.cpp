/*
 * Chooses the number of the active level and looks up its difficulty in the level master's
 * catalogue.
 */
#include "game/board/core/level/LevelDifficultyUtils.h"

#include <algorithm>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/ports/LevelProgressPort.h"

CandyLevelDifficulty LevelDifficultyUtils::GetActiveLevelDifficulty() {
  const MyCandyLevelMaster* const master = MyCandyLevelMaster::Instance;
  if (!master || master->IsLevelRandom()) return CandyLevelDifficulty::EasyLevel;
  const int level = MyBoardManager::Instance ? master->currentLevelNo : LevelProgressPort::Get().GetLevel();
  // A number above the configured maximum is looked up as the maximum itself.
  return master->GetLevelDifficulty(std::min(level, master->GetMaxLevelCount(CandyLevelTypeEnum::MainUser)));
}
