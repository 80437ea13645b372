#pragma once

#include "game/board/core/kinds/SquareGroupBlockType.h"

enum class ObstacleItemType;

// How much of the goals is still to do, read from the whole board as it is now. For the hint at the last move, and for
// the level's statistics.
namespace GoalScores {

// What would finish it: so many single hits, or so many sweeps over a colour. 0 where nothing of the kind does.
struct Work {
  int hits = 0;
  int sweeps = 0;
};

// For all open goals together.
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
