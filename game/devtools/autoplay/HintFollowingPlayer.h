#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// The base of the players that choose among the moves that the game could show as a hint: one combo, one power-up, one
// swap, and the swaps that create a power-up.
class HintFollowingPlayer : public AutoPlayerBase {
 public:
  static void Describe(Description<HintFollowingPlayer>& type);

  void PerformMove() override;

  float comboPriority = 25;
  float powerupPriority = 50;
  float swapPriority = 100;
  float mergePriority = 25;

 private:
  void Count(bool hasMoved) { ShuffleCounter = hasMoved ? 0 : ShuffleCounter + 1; }
};
