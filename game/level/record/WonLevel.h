#pragma once

// What a won level owes its player until the success popup has paid it. It is noted in the frame that decides the win,
// so a game that ends in the show afterwards pays it at its next start.
namespace WonLevel {

struct Reward {
  int stars = 0;
  int coins = 0;
};

// The last move of a bonus level is made: whatever still falls, it is won. It would bring so much by now.
void BeSure(Reward reward);
// In the frame that commits the win, or with the last move of a bonus level that moves nobody on: the day's extra one.
// A later call replaces the reward.
void Owe(Reward reward);
// The player has his reward, and the events hear of the win.
void Settle();

// At a start, before anybody asks for the player's level.
void Pay();
// By Pay, until the level is settled.
Reward Paid();
bool IsNoted();

}  // namespace WonLevel
