#pragma once

#include "game/board/core/kinds/DropItemType.h"

// Counts the pieces that the mission's present step asks for. They are pending until the success popup shows.
namespace GrannyMissions {

// The mission's data sets these two when it chooses a step.
inline DropItemType currentDropType = DropItemType::None;
inline int currentTargetAmount = -1;
inline int CurrentScore = 0;

bool IsEventActive();
void IncreaseScore(DropItemType dropType);
void CollectIncreasedScore();
inline void ResetScore() { CurrentScore = 0; }
inline int GetCurrentScore() { return CurrentScore; }
// False while no step is chosen.
bool CanCollectReward();

}  // namespace GrannyMissions
