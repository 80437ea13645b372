#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Draws a sort of move and makes the best of that sort. The levels' win rates are his.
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
