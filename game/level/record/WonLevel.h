#pragma once

// Stores what the player still has to get for a won level, from the frame that decides the win until the success popup
// pays. If the game is closed in between, the next start pays.
namespace WonLevel {

struct Reward {
  int stars = 0;
  int coins = 0;
};

// Call this when the last move of a bonus level is made. The level is won then, even if pieces still fall. `reward` is
// what it would pay now.
void BeSure(Reward reward);
// Call this in the frame in which the player moves on to the next level, and again when the reward changes. If a bonus
// level doesn't move the player on, like the day's extra level, call this when its last move is made.
void Owe(Reward reward);
// Deletes the stored win and tells the live events about it. Call this when the player gets the reward.
void Settle();

// Pays a win that is still stored. At the start of the game, call this before anything reads the player's level,
// because it may raise it.
void Pay();
// Returns what Pay() has paid, until Settle() is called.
Reward Paid();
bool IsNoted();

}  // namespace WonLevel
