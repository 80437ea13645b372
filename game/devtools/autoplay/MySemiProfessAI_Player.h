#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Chooses a kind of move at random, for example a combo, and makes the best move of that kind. `tools/levels` plays the
// levels with this player to measure how often they are won.
class MySemiProfessAI_Player final : public AutoPlayerBase {
 public:
  static constexpr float Wait1 = 1;
  static constexpr float Wait2 = 2;

  static void Describe(Description<MySemiProfessAI_Player>& type);

  void PerformMove() override;

  float comboPriority = 1000;
  float powerupPriority = 4;
  float matchPriority = 4;
  float mergePriority = 25;

 private:
  Routine Play() override;
  void WaitOrShuffle();
};
