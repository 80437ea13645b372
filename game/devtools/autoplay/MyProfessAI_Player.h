#pragma once

#include "game/devtools/autoplay/AutoPlayerBase.h"

// Makes the move that reaches the most, of whatever sort.
class MyProfessAI_Player final : public AutoPlayerBase {
 public:
  static void Describe(Description<MyProfessAI_Player>& type);

  void PerformMove() override;

 private:
  Routine Play() override;
};
