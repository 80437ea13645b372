#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace LeaveCurrentTeam {

// Behind the loader; ends on the new team's chat, or on the create tab. When the database refuses, a toast says so and
// the player stays where he is.
Routine LeaveTeam_JoinNewIfProvided(TeamPtr newTeam, Callback<> FinalAction = {});
// Leaves the team without any screen, for an account that is being deleted.
Routine LeaveQuietly(Callback<> FinalAction);

}  // namespace LeaveCurrentTeam
