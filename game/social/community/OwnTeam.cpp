#include "game/social/community/OwnTeam.h"

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/CloudErrors.h"

bool OwnTeam::IsKnown() {
  return !CurrentUser::IsAwaited() && (PlayerTexts::IsBlank(CurrentUser::User()->TeamID) || Find());
}

bool OwnTeam::IsKnownElseSay() {
  if (IsKnown()) return true;
  CloudErrors::ShowToast(CloudResult::Offline);
  // The player's record may name a team that no longer exists. Reading the record again corrects that.
  if (!CurrentUser::IsAwaited()) UserManager::CreateOrUpdateCurrentUserDetails();
  return false;
}

TeamPtr OwnTeam::Find() {
  return CurrentUser::IsCurrentUserLoaded() ? AllTeams::GetTeamDetail(CurrentUser::User()->TeamID) : nullptr;
}

void OwnTeam::Refresh() {
  if (const UserPtr newest = AllUsers::GetUserDetail(CurrentUser::User()->ID)) CurrentUser::SetCurrentUser(newest);
  if (Find()) CurrentTeam::UpdateTeam();
}
