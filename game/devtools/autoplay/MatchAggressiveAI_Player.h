#pragma once

#include "game/devtools/autoplay/HintFollowingPlayer.h"

// Fires what he has, and does not wait for the board.
class MatchAggressiveAI_Player final : public HintFollowingPlayer {
 public:
  static constexpr float Wait1 = 1;
  static constexpr float Wait2 = 3;

  static void Describe(Description<MatchAggressiveAI_Player>& type);

  MatchAggressiveAI_Player();

 private:
  Routine Play() override;
};
