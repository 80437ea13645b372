#include "game/devtools/staff/FirebaseTeamChatAdmin.h"

#include "engine/cloud/AsOperator.h"
#include "engine/device/System.h"
#include "engine/objects/Strings.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"

REGISTER(FirebaseTeamChatAdmin);

bool& FirebaseTeamChatAdmin::ChooseFlusData = APIHandler::isHeldByAdmin;

void FirebaseTeamChatAdmin::Describe(Description<FirebaseTeamChatAdmin>& type) {
  using Admin = FirebaseTeamChatAdmin;
  type.Field("Admin_UserId", &Admin::Admin_UserId)
      .Field("Admin_TeamId", &Admin::Admin_TeamId)
      .Call("SetUserId", &Admin::SetUserId)
      .Call("SetTeamId", &Admin::SetTeamId)
      .Call("ChangeTeamLeader_OnlyAdmin", &Admin::ChangeTeamLeader_OnlyAdmin)
      .Call("AddUserInTeam_OnlyAdmin", &Admin::AddUserInTeam_OnlyAdmin)
      .Call("RemoveUserFromTeam_OnlyAdmin", &Admin::RemoveUserFromTeam_OnlyAdmin)
      .Call("RemoveUser_OnlyAdmin", &Admin::RemoveUser_OnlyAdmin);
}

bool FirebaseTeamChatAdmin::KnowsBoth() const {
  return System::IsInEditor() && APIHandler::IsLoadedUsersAndTeams() && TeamManager::CanReachTeams() &&
         AllTeams::GetTeamDetail(Admin_TeamId) && AllUsers::GetUserDetail(Admin_UserId);
}

bool FirebaseTeamChatAdmin::IsMember() const { return AllUsers::GetUserDetail(Admin_UserId)->TeamID == Admin_TeamId; }

// The team's list says who belongs to it, so it changes with the player's own record.
void FirebaseTeamChatAdmin::StoreMembership(bool belongs, bool leads) const {
  const AsOperator hand;
  const std::string teamId = belongs ? Admin_TeamId : "";
  AllUsers::GetUserDetail(Admin_UserId)->TeamID = teamId;
  UserManager::UpdateUserFields(Admin_UserId, {{LBUserDetail::TeamID_Path, teamId}});
  TeamManager::UpdateTeamToServer(Admin_TeamId, [&](TeamDetail& team, Transaction&) {
    std::vector<std::string> ids = TeamMembership::IdsOf(team);
    std::erase(ids, Admin_UserId);
    if (belongs) ids.push_back(Admin_UserId);
    team.TeamUserIDs = Strings::Join(ids, ",");
    team.Member = int(ids.size());
    if (leads) team.Leader = Admin_UserId;
  });
}

void FirebaseTeamChatAdmin::Join(bool asLeader) {
  constexpr int kMostMembers = 30;
  // This device has loaded only some of the players, so the team's own count goes too.
  const int loaded = int(AllTeams::GetTeamMembers(Admin_TeamId).size());
  if (std::max(loaded, AllTeams::GetTeamDetail(Admin_TeamId)->Member) >= kMostMembers) return;
  StoreMembership(true, asLeader);
}

void FirebaseTeamChatAdmin::AddUserInTeam_OnlyAdmin() {
  if (KnowsBoth() && !IsMember()) Join(false);
}

void FirebaseTeamChatAdmin::RemoveUserFromTeam_OnlyAdmin() {
  if (KnowsBoth() && IsMember()) StoreMembership(false);
}

void FirebaseTeamChatAdmin::ChangeTeamLeader_OnlyAdmin() {
  if (!KnowsBoth()) return;
  if (!IsMember()) return Join(true);
  StoreMembership(true, true);
}
