#pragma once

#include "game/devtools/autoplay/HintFollowingPlayer.h"

// Plays like a beginner: slowly, and mostly with plain swaps.
class MySimpleAI_Player final : public HintFollowingPlayer {
 public:
  static constexpr float Wait1 = 1;
  static constexpr float Wait2 = 2;

  static void Describe(Description<MySimpleAI_Player>& type);

 private:
  Routine Play() override;
};
