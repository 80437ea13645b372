#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Always makes the move with the highest score, whatever kind of move it is.
class MyProfessAI_Player final : public AutoPlayerBase {
 public:
  static constexpr float Wait1 = 0.5f;
  static constexpr float Wait2 = 2;

  static void Describe(Description<MyProfessAI_Player>& type);

  void PerformMove() override;

 private:
  Routine Play() override;
};
