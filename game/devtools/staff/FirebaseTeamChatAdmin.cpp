/*
 * Changes which team a player belongs to and who leads it, directly in the database. The public
 * calls first check KnowsBoth and IsMember, and then reach StoreMembership, where one transaction
 * writes the team and the player's record. The copies on this device follow after the database has
 * confirmed the change.
 */
#include "game/devtools/staff/FirebaseTeamChatAdmin.h"

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Operator.h"
#include "engine/device/System.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"

REGISTER(FirebaseTeamChatAdmin);

// This is a second name for the flag in APIHandler, not a copy. Setting one sets the other.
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

// IsMember and Join use the loaded player and team without a null check, so this must be true
// before they are called.
bool FirebaseTeamChatAdmin::KnowsBoth() const {
  return System::IsDevelopmentBuild() && APIHandler::IsLoadedUsersAndTeams() && TeamManager::CanReachTeams() &&
         AllTeams::GetTeamDetail(Admin_TeamId) && AllUsers::GetUserDetail(Admin_UserId);
}

bool FirebaseTeamChatAdmin::IsMember() const { return AllUsers::GetUserDetail(Admin_UserId)->TeamID == Admin_TeamId; }

void FirebaseTeamChatAdmin::StoreMembership(bool belongs, bool leads) const {
  const UserPtr user = AllUsers::GetUserDetail(Admin_UserId);
  const std::string teamOfUser = belongs ? Admin_TeamId : "";
  // Carries the changed team from the transaction to `adopt`, which runs later. Both lambdas share
  // this one slot.
  const auto written = std::make_shared<TeamPtr>();
  // Change the team and the player's record together. The team lists its members, and the record names the team.
  const auto attempt = [=, id = Admin_UserId, teamId = Admin_TeamId](Transaction& transaction) {
    const DocumentRef place = FirebaseDocumentPaths::GetLBTeamData(teamId);
    const Document stored = transaction.Get(place);
    if (!stored.IsFound()) return transaction.Cancel();
    const TeamPtr team = *written = AllTeams::ToRecord(stored);
    std::vector<std::string> ids = TeamMembership::IdsOf(*team);
    // Erasing first keeps the id from being listed twice when a member becomes leader. With
    // members A, B, C and the player B, the list becomes A, C, B and the count stays 3.
    std::erase(ids, id);
    if (belongs) ids.push_back(id);
    team->TeamUserIDs = Strings::Join(ids, ",");
    team->Member = int(ids.size());
    if (leads) team->Leader = id;
    transaction.Update(place, team->ToDictionary());
    transaction.Update(FirebaseDocumentPaths::GetLBUserData(id),
                       UserManager::Stamped({{LBUserDetail::TeamID_Path, teamOfUser}}));
  };
  const auto adopt = [=](CloudResult result) {
    if (result == CloudResult::Done) {
      user->TeamID = teamOfUser;
      TeamManager::Adopt(*written);
    }
    // The result is passed on so that ToastIfFailed still sees a failure.
    return result;
  };
  CloudErrors::ToastIfFailed(AsOperator().Transact(attempt).Then(this, adopt));
}

void FirebaseTeamChatAdmin::Join(bool asLeader) {
  constexpr int kMaxMembers = 30;
  // This device may not have loaded all members, so check the team's own count too.
  const int loaded = int(AllTeams::GetTeamMembers(Admin_TeamId).size());
  // The larger number decides. With 12 members loaded but a stored count of 30, the team is full.
  if (std::max(loaded, AllTeams::GetTeamDetail(Admin_TeamId)->Member) >= kMaxMembers) return;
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
  // A player from outside takes up a place, so the limit in Join applies. A member doesn't, and
  // can become leader even of a full team.
  if (!IsMember()) return Join(true);
  StoreMembership(true, true);
}
