#pragma once

// How many coins a level pays. A hard level pays more, unless it is a random level or has no goals.
namespace LevelPay {

// Returns the coins for winning the running level.
int CoinsForWinning();
// Returns how many coins the player gets for each one that is collected on the board.
int CoinFactor();

}  // namespace LevelPay
