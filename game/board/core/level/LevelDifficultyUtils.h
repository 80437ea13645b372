#pragma once

#include "game/board/core/kinds/CandyLevelTypeEnum.h"

namespace LevelDifficultyUtils {

// Returns the difficulty of the level on the board. Outside the level scene, returns that of the player's next level.
// Random levels count as easy.
CandyLevelDifficulty GetActiveLevelDifficulty();

}  // namespace LevelDifficultyUtils
