#include "game/social/teams/OwnTeamPopup.h"

#include "engine/ui/Button.h"
#include "game/social/teams/TeamActions.h"

REGISTER(OwnTeamPopup);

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
