#include "game/social/teams/MyTeamMembers.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/MyTeamInfoPopup.h"
#include "game/social/teams/RecyclableAboutJoinTeamMembers.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"

REGISTER(MyTeamMembers);

void MyTeamMembers::Describe(Description<MyTeamMembers>& type) {
  type.Inject(&MyTeamMembers::popups)
      .Field("RecyclableScrollView", &MyTeamMembers::RecyclableScrollView)
      .Field("TeamCapacityTeamMembersCount", &MyTeamMembers::TeamCapacityTeamMembersCount)
      .Field("aboutTeam", &MyTeamMembers::aboutTeam)
      .Call("OpenMyTeamInfoPopup", &MyTeamMembers::OpenMyTeamInfoPopup)
      .Call("OpenSummary", &MyTeamMembers::OpenSummary);
}

void MyTeamMembers::LoadMyTeamMembers() {
  if (const TeamPtr team = TeamManager::GetTeamDetails(CurrentUser::User()->TeamID)) LoadMembers(team);
}

void MyTeamMembers::LoadMembers(const TeamPtr& team) {
  if (!Object().IsActiveInTree()) return;
  const TeamPtr loaded = AllTeams::GetTeamDetail(team->TeamID);
  teamDetail = loaded ? loaded : team;
  members = AllTeams::GetTeamMembers(teamDetail->TeamID);
  RecyclableScrollView->InitData(members);
  aboutTeam.Show(*teamDetail);
  TeamActions::LoadAndRepair(teamDetail, {this, &MyTeamMembers::ShowRepaired});
}

void MyTeamMembers::ShowRepaired(const TeamPtr& team, const std::vector<UserPtr>& repaired) {
  if (!Object().IsActiveInTree() || team->TeamID != teamDetail->TeamID) return;
  teamDetail = team;
  TeamScore = team->TeamScore;
  if (repaired != members) RecyclableScrollView->InitData(members = repaired);
  if (team->Member == 0) ToastMessageController::Show("Team has been deleted by Leader!");
  aboutTeam.Show(*team);
  SetTeamCapacityCount(*team);
}

void MyTeamMembers::SetTeamCapacityCount(const TeamDetail& teamDetails) {
  TeamViews::ShowMemberCount(TeamCapacityTeamMembersCount, teamDetails.Member);
}

void MyTeamMembers::OpenMyTeamInfoPopup() {
  if (teamDetail && LBPopupManager::THIS) LBPopupManager::THIS->ViewOwnTeam(teamDetail);
  TeamActions::ShowLoader(false);
}

void MyTeamMembers::OpenSummary() {
  const TeamPtr team = TeamManager::GetTeamDetails(CurrentUser::User()->TeamID);
  if (MyTeamInfoPopup* const popup = team ? popups->Show<MyTeamInfoPopup>() : nullptr) popup->ShowPopup(team);
}
