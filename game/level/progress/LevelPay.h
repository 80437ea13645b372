#pragma once

// The coins of a level. A hard one pays more, unless it is a random level or one without goals.
namespace LevelPay {

// For winning the running level.
int CoinsForWinning();
// What each coin that its board gives is worth.
int CoinFactor();

}  // namespace LevelPay
