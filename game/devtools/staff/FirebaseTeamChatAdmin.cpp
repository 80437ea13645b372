#include "game/devtools/staff/FirebaseTeamChatAdmin.h"

#include "engine/device/System.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/teams/TeamManager.h"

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

void FirebaseTeamChatAdmin::StoreTeamOfUser(const std::string& teamId) const {
  AllUsers::GetUserDetail(Admin_UserId)->TeamID = teamId;
  Fields changed;
  changed[LBUserDetail::TeamID_Path] = teamId;
  WriteAnswers::TellIfFailed(UserManager::UpdateUserFields(Admin_UserId, std::move(changed)));
}

void FirebaseTeamChatAdmin::Join(bool asLeader) {
  constexpr int kMostMembers = 30;
  // This device has loaded only some of the players, so the team's own count goes too.
  const int loaded = int(AllTeams::GetTeamMembers(Admin_TeamId).size());
  if (std::max(loaded, AllTeams::GetTeamDetail(Admin_TeamId)->Member) >= kMostMembers) return;
  StoreTeamOfUser(Admin_TeamId);
  const auto join = [=, user = Admin_UserId](TeamDetail& team, Transaction&) {
    ++team.Member;
    if (asLeader) team.Leader = user;
  };
  WriteAnswers::TellIfFailed(TeamManager::UpdateTeamToServer(Admin_TeamId, join));
}

void FirebaseTeamChatAdmin::AddUserInTeam_OnlyAdmin() {
  if (KnowsBoth() && !IsMember()) Join(false);
}

void FirebaseTeamChatAdmin::RemoveUserFromTeam_OnlyAdmin() {
  if (!KnowsBoth() || !IsMember()) return;
  StoreTeamOfUser("");
  const auto leave = [](TeamDetail& team, Transaction&) { --team.Member; };
  WriteAnswers::TellIfFailed(TeamManager::UpdateTeamToServer(Admin_TeamId, leave));
}

void FirebaseTeamChatAdmin::ChangeTeamLeader_OnlyAdmin() {
  if (!KnowsBoth()) return;
  if (!IsMember()) return Join(true);
  const auto appoint = [user = Admin_UserId](TeamDetail& team, Transaction&) { team.Leader = user; };
  WriteAnswers::TellIfFailed(TeamManager::UpdateTeamToServer(Admin_TeamId, appoint));
}
