#pragma once

#include "game/board/core/kinds/DropItemType.h"

// Counts the pieces that the mission's present step asks for. They are pending until the level is won.
namespace GrannyMissions {

// The mission's data sets these two when it chooses a step.
inline DropItemType currentDropType = DropItemType::None;
inline int currentTargetAmount = -1;
// In this level, and how many of them are stored.
inline int CurrentScore = 0;
inline int storedScore = 0;

bool IsEventActive();
void IncreaseScore(DropItemType dropType);
void CollectIncreasedScore();
inline void ResetScore() { CurrentScore = storedScore = 0; }
inline int GetCurrentScore() { return CurrentScore; }
// False while no step is chosen.
bool CanCollectReward();
// Without this level.
bool CouldCollectBefore();

}  // namespace GrannyMissions
