#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace LeaveCurrentTeam {

// Leaves the team and joins `newTeam`, if there is one. Covers the screen with a loader, then shows the new team's
// chat, or the create tab. If the database refuses, the player stays in the old team, and a toast says so.
Routine LeaveTeam_JoinNewIfProvided(TeamPtr newTeam, Callback<> FinalAction = {});
// Leaves the team without showing anything, because the player's account is being deleted.
Routine LeaveQuietly(Callback<> FinalAction);

}  // namespace LeaveCurrentTeam
