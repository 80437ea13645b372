#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Makes the move that reaches the most, of whatever sort.
class MyProfessAI_Player final : public AutoPlayerBase {
 public:
  static constexpr float Wait1 = 0.5f;
  static constexpr float Wait2 = 2;

  static void Describe(Description<MyProfessAI_Player>& type);

  void PerformMove() override;

 private:
  Routine Play() override;
};
