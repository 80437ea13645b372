#pragma once

#include "game/board/core/kinds/DropItemType.h"

// Granny's mission has steps, and each step asks for pieces of one kind. Counts these pieces in a level, and stores
// them when the level is won.
namespace GrannyMissions {

// GranyMissionData sets these two when a step begins.
inline DropItemType currentDropType = DropItemType::None;
inline int currentTargetAmount = -1;
// How many of the pieces the player has gathered in the running level, and how many of these are stored already.
inline int CurrentScore = 0;
inline int storedScore = 0;

bool IsEventActive();
void IncreaseScore(DropItemType dropType);
void CollectIncreasedScore();
inline void ResetScore() { CurrentScore = storedScore = 0; }
inline int GetCurrentScore() { return CurrentScore; }
// True if the target of the step is reached. False if no step has begun.
bool CanCollectReward();
// True if the target of the step was already reached before the running level.
bool CouldCollectBefore();

}  // namespace GrannyMissions
