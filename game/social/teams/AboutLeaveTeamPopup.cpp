#include "game/social/teams/AboutLeaveTeamPopup.h"

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamManager.h"

REGISTER(AboutLeaveTeamPopup);

void AboutLeaveTeamPopup::Describe(Description<AboutLeaveTeamPopup>& type) { type.Base<OwnTeamPopup>(); }

void AboutLeaveTeamPopup::Show() {
  PopupView::Show();
  Refresh();
}

void AboutLeaveTeamPopup::UpdatePopup() {
  if (APIHandler::THIS && IsRunning()) Refresh();
}

void AboutLeaveTeamPopup::Refresh() {
  const UserPtr player = AllUsers::GetUserDetail(CurrentUser::User()->ID);
  if (!player) return;
  if (const TeamPtr team = TeamManager::GetTeamDetails(player->TeamID)) return SetData(team);
  if (CreateTeamPanel::THIS) CreateTeamPanel::THIS->isModifiedTeam = false;
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->CreateButtonClick();
}

void AboutLeaveTeamPopup::SetData(const TeamPtr& teamDetail) {
  teamdetail = teamDetail;
  SetTeamDataInUI(*teamDetail);
}
