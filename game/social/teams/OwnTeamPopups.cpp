#include "game/social/teams/OwnTeamPopups.h"

#include "engine/ui/Button.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"

REGISTER(OwnTeamPopup);
REGISTER(AboutLeaveTeamPopup);
REGISTER(MyTeamInfoPopup);

void OwnTeamPopup::Describe(Description<OwnTeamPopup>& type) {
  type.Base<PopupView>()
      .Field("aboutTeam", &OwnTeamPopup::aboutTeam)
      .Field("EditBtn", &OwnTeamPopup::EditBtn)
      .Field("LeaveBtn", &OwnTeamPopup::LeaveBtn)
      .Field("ClearChatBtn", &OwnTeamPopup::ClearChatBtn)
      .Call("LeaveClick", &OwnTeamPopup::LeaveClick)
      .Call("ChangeClick", &OwnTeamPopup::ChangeClick)
      .Call("ClearChatHistoryClick", &OwnTeamPopup::ClearChatHistoryClick);
}

void OwnTeamPopup::LeaveClick() { TeamActions::AskToLeave(); }

void OwnTeamPopup::ChangeClick() { TeamActions::Edit(*this); }

void OwnTeamPopup::ClearChatHistoryClick() { TeamActions::ClearChat(*this); }

void OwnTeamPopup::SetTeamDataInUI(const TeamDetail& team) {
  aboutTeam.Show(team);
  for (const Button* button : {ClearChatBtn, EditBtn}) TeamViews::SetShown(button, TeamActions::IsLedByPlayer(team));
}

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

void MyTeamInfoPopup::Describe(Description<MyTeamInfoPopup>& type) {
  type.Base<OwnTeamPopup>().Call("ClosePopup", &MyTeamInfoPopup::ClosePopup);
}

void MyTeamInfoPopup::ShowPopup(const TeamPtr& TeamDetails) {
  CurrentTeamDetails = TeamDetails;
  SetTeamDataInUI(*TeamDetails);
}
