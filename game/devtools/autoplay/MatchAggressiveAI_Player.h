#pragma once

#include "game/devtools/autoplay/HintFollowingPlayer.h"

// Fires what he has, and does not wait for the board.
class MatchAggressiveAI_Player final : public HintFollowingPlayer {
 public:
  static void Describe(Description<MatchAggressiveAI_Player>& type);

  MatchAggressiveAI_Player();

 private:
  Routine Play() override;
};
