#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "game/services/accounts/records/LBUserDetail.h"

// The player who was the last to win the wheel's jackpot. All players share this record.
namespace SpinWheelJackpot {

inline constexpr char UserId[] = "UserId";
inline constexpr char DisplayName[] = "DisplayName";
inline constexpr char AvtarPic[] = "AvtarPic";
inline constexpr char AvtarFrame[] = "AvtarFrame";

DateTime Now();
// Records the signed-in player as the winner, with name, avatar and frame. The player isn't told if this fails.
void AddSpinJackPotUser(const std::string& userId);
// Calls `jackpotUser` once: with true if there is a winner, the time of the win in ticks, and the winner's id, name,
// avatar and frame.
void GetSpinJackPotUser(Callback<bool, int64_t, UserPtr> jackpotUser);

}  // namespace SpinWheelJackpot
