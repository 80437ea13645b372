#pragma once

// Stores what the player still has to get for a won level, from the frame that decides the win until the success popup
// pays. If the game is closed in between, the next start pays.
namespace WonLevel {

struct Reward {
  int stars = 0;
  int coins = 0;
};

// Stores that a bonus level is won, and its reward. Call this when the last move is made: the level is won then, even
// if pieces still fall. The player's level hasn't gone up yet. If the game is closed now, Pay() raises it.
void BeSure(Reward reward);
// Stores the reward of a win. Call this in the frame in which the player's level goes up, and again when the reward
// changes. The day's extra level and random levels don't raise the player's level. If one of them is a bonus level,
// call this instead of BeSure().
void Owe(Reward reward);
// Deletes the stored win and tells the live events about it. Call this when the player gets the reward.
void Settle();

// Pays a stored win that isn't paid yet. At the start of the game, call this before anything reads the player's level,
// because Pay() may raise that level.
void Pay();
// Returns the reward that Pay() has paid. Returns an empty reward if Pay() had nothing to pay, or after Settle().
Reward Paid();
bool IsNoted();

}  // namespace WonLevel
