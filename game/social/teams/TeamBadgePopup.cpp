#include "game/social/teams/TeamBadgePopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Scroll.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamBadge.h"

REGISTER(TeamBadgePopup);

void TeamBadgePopup::Describe(Description<TeamBadgePopup>& type) {
  type.Base<PopupView>()
      .Field("teamBadgeTemplate", &TeamBadgePopup::teamBadgeTemplate)
      .Field("Content", &TeamBadgePopup::Content)
      .Field("scrollView", &TeamBadgePopup::scrollView)
      .Field("SelectBtn", &TeamBadgePopup::SelectBtn)
      .Call("ChangeClick", &TeamBadgePopup::ChangeClick);
}

void TeamBadgePopup::Show() {
  PopupView::Show();
  GenerateTeamBadge();
  // Each opening creates a new popup, so the last choice must come from the form.
  if (CreateTeamPanel::THIS) SelectClick(CreateTeamPanel::THIS->ChangeTeamIconIndex);
  Tween::After(this, animationduration, &TeamBadgePopup::SetScroll);
}

void TeamBadgePopup::GenerateTeamBadge() {
  const std::vector<SpritePtr>& icons = APIHandler::THIS->teamModuleScriptable->TeamIconList;
  if (BadgeList.size() + 1 == icons.size()) return;
  for (GameObject* const cell : Content->Children()) cell->Destroy();
  BadgeList.clear();
  for (int index = 1; index < std::ssize(icons); ++index)
    BadgeList.emplace_back(teamBadgeTemplate->Spawn<TeamBadge>(Content))->SetImg(index, icons[index]);
}

void TeamBadgePopup::SetScroll() { Tween::ScrollTo(scrollView, {1, 1}, 1.5f * animationduration); }

void TeamBadgePopup::SelectClick(int index) {
  for (const Ref<TeamBadge>& cell : BadgeList) {
    cell->index == index ? cell->Select() : cell->DeSelect();
    if (cell->index == index) SelectedIndex = index;
  }
}

void TeamBadgePopup::ChangeClick() {
  if (!TeamActions::IsOnlineElseSay()) return;
  if (CreateTeamPanel::THIS) CreateTeamPanel::THIS->SetChangeTeamIcon(SelectedIndex);
  CloseClick();
}
