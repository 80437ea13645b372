#pragma once

#include "game/board/core/kinds/CandyLevelTypeEnum.h"

namespace LevelDifficultyUtils {

// Of the level on the board, elsewhere of the player's next one. Random levels count as easy.
CandyLevelDifficulty GetActiveLevelDifficulty();

}  // namespace LevelDifficultyUtils
