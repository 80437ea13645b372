#pragma once

#include "game/services/accounts/records/TeamDetail.h"

namespace OwnTeam {

// The level from which players can join a team.
inline constexpr int kUnlockLevel = 11;

// Whether the game knows if the player has a team, and which one. This is false until the player's record and the
// team's record are loaded.
bool IsKnown();
// Like IsKnown, but also shows a toast if the answer is no: the server cannot be reached.
bool IsKnownElseSay();
// Returns the player's team. Returns null if the player has none, or if it is not loaded.
TeamPtr Find();
// Updates CurrentUser and CurrentTeam with the newest loaded records.
void Refresh();

}  // namespace OwnTeam
