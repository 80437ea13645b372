#include "game/social/teams/LeaveTeamPopup.h"

#include "engine/ui/Button.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/TeamActions.h"

REGISTER(LeaveTeamPopup);

void LeaveTeamPopup::Describe(Description<LeaveTeamPopup>& type) {
  type.Base<PopupView>()
      .Field("YesBtn", &LeaveTeamPopup::YesBtn)
      .Field("NoBtn", &LeaveTeamPopup::NoBtn)
      .Call("YesClick", &LeaveTeamPopup::YesClick)
      .Call("NoClick", &LeaveTeamPopup::NoClick);
}

void LeaveTeamPopup::YesClick() {
  if (TeamActions::IsOnline() && LBPopupManager::THIS) LBPopupManager::THIS->LeaveTeam(nullptr);
}
