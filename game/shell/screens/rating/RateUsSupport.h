#pragma once

// When the popups that open by themselves include the rating prompt.
namespace RateUsSupport {

// Stored: the end of the pause after an offer, and the index of the star that was last confirmed.
inline constexpr char RateUsShowTime[] = "RateUsShowTime";
inline constexpr char UserRatedStar[] = "UserRatedStar";
// In minutes: the play that comes before an offer, and the pause after one.
inline constexpr int showRateUsAfterMin = 1;
inline constexpr int showRateUsTimeHold = 90;

// From level 8 on, but not at level 9, asking uses up RateUs::IsLevelCompleted.
bool CheckRateUsPopupOn();

}  // namespace RateUsSupport
