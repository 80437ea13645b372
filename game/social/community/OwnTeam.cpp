#include "game/social/community/OwnTeam.h"

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"

TeamPtr OwnTeam::Find() {
  return CurrentUser::IsCurrentUserLoaded() ? AllTeams::GetTeamDetail(CurrentUser::User()->TeamID) : nullptr;
}

void OwnTeam::Refresh() {
  if (const UserPtr newest = AllUsers::GetUserDetail(CurrentUser::User()->ID)) CurrentUser::SetCurrentUser(newest);
  if (Find()) CurrentTeam::UpdateTeam();
}
