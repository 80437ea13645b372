#include "game/social/teams/ChangeTeamPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamViews.h"

REGISTER(ChangeTeamPopup);

void ChangeTeamPopup::Describe(Description<ChangeTeamPopup>& type) {
  type.Base<PopupView>()
      .Field("question", &ChangeTeamPopup::question)
      .Field("oldBadge", &ChangeTeamPopup::oldBadge)
      .Field("newBadge", &ChangeTeamPopup::newBadge)
      .Field("YesBtn", &ChangeTeamPopup::YesBtn)
      .Field("NoBtn", &ChangeTeamPopup::NoBtn)
      .Call("YesClick", &ChangeTeamPopup::YesClick)
      .Call("NoClick", &ChangeTeamPopup::NoClick);
}

void ChangeTeamPopup::SetData(const TeamPtr& oldteam, const TeamPtr& newteam) {
  if (!oldteam || !newteam) return;
  oldTeam = oldteam;
  newTeam = newteam;
  question->SetTerm(oldTeam->Member == 1 ? "teams.lastQuestion" : "teams.switchQuestion");
  for (const auto& [view, team] : {std::pair(oldBadge, oldTeam), std::pair(newBadge, newTeam)}) {
    TeamViews::ShowBadge(view.img, team->TeamIcon);
    TeamViews::ShowText(view.nametextbox, team->TeamName);
  }
}

void ChangeTeamPopup::YesClick() {
  if (newTeam && TeamActions::IsOnlineElseSay() && LBPopupManager::THIS) LBPopupManager::THIS->LeaveTeam(newTeam);
}
