#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// The record of the player's own team; an empty one while he has none.
namespace CurrentTeam {

// Never none.
TeamPtr Team();
void Initialize();
bool IsInitialized();
void UpdateTeamWithGivenTeamDetails(TeamPtr teamDetail);
// Takes it from AllTeams. A leader's team moves to his country.
void UpdateTeam();

bool I_Am_TeamLeader();
bool I_Am_CoTeamLeader();
bool IsCurrentTeamHasCoLeader();
bool IsCurrentTeamCoLeaderLoaded();
// The player included.
std::vector<UserPtr> GetMembers();

}  // namespace CurrentTeam
