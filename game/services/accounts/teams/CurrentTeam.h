#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// The record of the player's own team. It is empty if the player has no team.
namespace CurrentTeam {

// Never null.
TeamPtr Team();
void Initialize();
bool IsInitialized();
void UpdateTeamWithGivenTeamDetails(TeamPtr teamDetail);
// Takes the team's record from AllTeams. If the player leads the team, sets the team's country to the player's.
void UpdateTeam();

bool I_Am_TeamLeader();
bool I_Am_CoTeamLeader();
bool IsCurrentTeamHasCoLeader();
bool IsCurrentTeamCoLeaderLoaded();
// Includes the player. For a player without a team, returns all loaded players who have none either.
std::vector<UserPtr> GetMembers();

}  // namespace CurrentTeam
