#pragma once

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;

inline Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }
inline Match3LimitsDataManager& Moves() { return *Match3LimitsDataManager::Instance; }
inline Match3GameplayStateManager& State() { return *Match3GameplayStateManager::Instance; }
inline GameplayCandyHintsManager& Hints() { return *GameplayCandyHintsManager::Instance; }

// A level full of random candies.
inline LevelPicture Field(int columns, int rows) {
  std::string picture;
  for (int square = 1; square <= columns * rows; ++square) picture += square % columns == 0 ? "?\n" : "? ";
  return LevelPicture(picture);
}

// Swapping 3,0 with 2,0 matches three red candies. Swapping 3,1 with 2,1 matches three blue ones.
inline LevelPicture TwoMatches() { return LevelPicture("b b y b\n r r g r"); }
inline void MatchRed(Board& board) { board.Swap({3, 0}, {2, 0}); }
