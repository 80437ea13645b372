#pragma once

#include "game/board/core/kinds/SquareGroupBlockType.h"

enum class ObstacleItemType;

// Measures how much is left to do for the goals, from what is on the board now. Used for the hint at the last move, and
// for the level's statistics.
namespace GoalScores {

// What would finish the goals: hits on single squares, or sweeps that remove a whole colour. A number is 0 if hits
// alone, or sweeps alone, can't finish them.
struct Work {
  int hits = 0;
  int sweeps = 0;
};

// Returns what would finish all goals that are not reached yet.
Work WorkLeft();

// These four return how many hits it takes to remove all layers on the board: of the obstacle `baseType`, of the blocks
// of type `blockType`, of the jelly over pink fruit, and of the ice over lollies.
int GetBaseObstacleDurabilityScore(ObstacleItemType baseType);
int GetBaseBlockDurabilityScore(SquareGroupBlockType blockType);
int GetPinkFruitDurabilityScore();
int GetChocoKulfiDurabilityScore();
// These three return how many squares the cups, penguins or teddies must still fall to reach their exits. Each one that
// isn't on the board yet counts as a long way. 0 if the level doesn't have this goal.
int GetBlueCupDurabilityScore();
int GetPenguinDurabilityScore();
int GetLeafAndTeddyDurabilityScore();

}  // namespace GoalScores
