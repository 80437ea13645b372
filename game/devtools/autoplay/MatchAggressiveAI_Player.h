#pragma once

#include "game/devtools/autoplay/HintFollowingPlayer.h"

// Prefers combos and power-ups. Moves every second, even if the board is still moving.
class MatchAggressiveAI_Player final : public HintFollowingPlayer {
 public:
  static constexpr float Wait1 = 1;
  static constexpr float Wait2 = 3;

  static void Describe(Description<MatchAggressiveAI_Player>& type);

  MatchAggressiveAI_Player();

 private:
  Routine Play() override;
};
