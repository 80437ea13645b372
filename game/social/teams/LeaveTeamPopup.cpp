#include "game/social/teams/LeaveTeamPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/teams/TeamActions.h"

REGISTER(LeaveTeamPopup);

void LeaveTeamPopup::Describe(Description<LeaveTeamPopup>& type) {
  type.Base<PopupView>()
      .Field("question", &LeaveTeamPopup::question)
      .Field("YesBtn", &LeaveTeamPopup::YesBtn)
      .Field("NoBtn", &LeaveTeamPopup::NoBtn)
      .Call("YesClick", &LeaveTeamPopup::YesClick)
      .Call("NoClick", &LeaveTeamPopup::NoClick);
}

void LeaveTeamPopup::OnPopupOpen() {
  const TeamPtr team = OwnTeam::Find();
  question->SetTerm(team && team->Member == 1 ? "teams.lastQuestion" : "teams.leaveQuestion");
}

void LeaveTeamPopup::YesClick() {
  if (TeamActions::IsOnlineElseSay() && LBPopupManager::THIS) LBPopupManager::THIS->LeaveTeam(nullptr);
}
