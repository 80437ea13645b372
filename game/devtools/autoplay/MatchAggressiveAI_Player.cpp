/*
 * Gives combos and power-ups one shared high priority, then moves at a fixed pace, without asking
 * whether the board rests, until the game ends or WarnBeforeLastMove stops the loop.
 */
#include "game/devtools/autoplay/MatchAggressiveAI_Player.h"

REGISTER(MatchAggressiveAI_Player);

namespace {

constexpr float kFiringPriority = 250;
constexpr int kPatience = 200;

}  // namespace

void MatchAggressiveAI_Player::Describe(Description<MatchAggressiveAI_Player>& type) {
  type.Base<HintFollowingPlayer>();
}

MatchAggressiveAI_Player::MatchAggressiveAI_Player() {
  comboPriority = powerupPriority = kFiringPriority;
  MaxShufflePoint = kPatience;
}

Routine MatchAggressiveAI_Player::Play() {
  while (!HasEnded()) {
    PerformMove();
    co_await Seconds(Wait1);
    if (WarnBeforeLastMove()) break;
  }
  co_await FinishAfter(Wait2);
}
