#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "game/services/accounts/records/LBUserDetail.h"

// The one shared record of who won the wheel's jackpot last.
namespace SpinWheelJackpot {

inline constexpr char UserId[] = "UserId";
inline constexpr char DisplayName[] = "DisplayName";
inline constexpr char AvtarPic[] = "AvtarPic";
inline constexpr char AvtarFrame[] = "AvtarFrame";

DateTime Now();
// With the signed-in player's name and look. Refusals and failures are silent.
void AddSpinJackPotUser(const std::string& userId);
// Answers once: whether there is a winner, the time of the win in ticks, and his id, name and look.
void GetSpinJackPotUser(Callback<bool, int64_t, UserPtr> jackpotUser);

}  // namespace SpinWheelJackpot
