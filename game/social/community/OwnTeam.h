#pragma once

#include "game/services/accounts/records/TeamDetail.h"

namespace OwnTeam {

// The loaded team that the player's record names; none without either.
TeamPtr Find();
// Takes the player's and his team's newest records from the stores.
void Refresh();

}  // namespace OwnTeam
