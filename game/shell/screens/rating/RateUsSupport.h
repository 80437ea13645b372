#pragma once

// Decides whether the RateUs popup opens by itself on the main screen.
namespace RateUsSupport {

// Keys in the local store. The first holds when the pause after RateUs ends. The second holds which star the player
// confirmed last, from 0 to 4.
inline constexpr char RateUsShowTime[] = "RateUsShowTime";
inline constexpr char UserRatedStar[] = "UserRatedStar";
// In minutes. The first is how long the player must have played before RateUs opens. The second is the length of the
// pause after it.
inline constexpr int showRateUsAfterMin = 1;
inline constexpr int showRateUsTimeHold = 90;

// Returns true if RateUs should open now. From level 8 on, except at level 9, this also resets
// RateUs::IsLevelCompleted. Further calls then return false until the player has won another level.
bool CheckRateUsPopupOn();

}  // namespace RateUsSupport
