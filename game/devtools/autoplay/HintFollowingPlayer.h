#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Draws one of the moves that a hint would show.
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
