#pragma once

#include "game/devtools/autoplay/HintFollowingPlayer.h"

// The beginner: slow, and mostly content with a swap.
class MySimpleAI_Player final : public HintFollowingPlayer {
 public:
  static constexpr float Wait1 = 1;
  static constexpr float Wait2 = 2;

  static void Describe(Description<MySimpleAI_Player>& type);

 private:
  Routine Play() override;
};
