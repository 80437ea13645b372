#pragma once

#include "game/services/accounts/records/TeamDetail.h"

namespace OwnTeam {

// From here on a player may join one.
inline constexpr int kUnlockLevel = 11;

// Whether he has a team, and which, is known: his record has come, and the team that it names.
bool IsKnown();
// Otherwise says that the server is away.
bool IsKnownElseSay();
// The loaded team that the player's record names; none without either.
TeamPtr Find();
// Takes the player's and his team's newest records from the stores.
void Refresh();

}  // namespace OwnTeam
