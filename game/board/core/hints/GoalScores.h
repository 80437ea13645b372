#pragma once

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

// How much of the goals is still to do, read from the whole board as it is now. For the hint at the last move, and for
// the level's statistics.
namespace GoalScores {

struct Work {
  // Single hits; goals that one sweep over a colour could finish.
  int hits = 0;
  int kinds = 0;
};

// Over all open goals.
Work WorkLeft();

// Layers.
int GetBaseObstacleDurabilityScore(ObstacleItemType baseType);
int GetBaseBlockDurabilityScore(SquareGroupBlockType blockType);
int GetPinkFruitDurabilityScore();
int GetChocoKulfiDurabilityScore();
// The steps down to the exits, and a long way for each one that is still to come. 0 without that goal.
int GetBlueCupDurabilityScore();
int GetPenguinDurabilityScore();
int GetLeafAndTeddyDurabilityScore();

}  // namespace GoalScores
