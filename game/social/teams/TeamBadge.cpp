#include "game/social/teams/TeamBadge.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/social/teams/TeamBadgePopup.h"
#include "game/social/teams/TeamViews.h"

REGISTER(TeamBadge);

void TeamBadge::Describe(Description<TeamBadge>& type) {
  type.Field("btn", &TeamBadge::btn)
      .Field("picture", &TeamBadge::picture)
      .Field("select", &TeamBadge::select)
      .Call("OnClick", &TeamBadge::OnClick);
}

void TeamBadge::SetImg(int iconIndex, SpritePtr badgeSprite) {
  index = iconIndex;
  picture->SetSprite(std::move(badgeSprite));
  DeSelect();
}

void TeamBadge::OnClick() { TeamBadgePopup::THIS->SelectClick(index); }

void TeamBadge::Select() { TeamViews::SetShown(select, true); }

void TeamBadge::DeSelect() { TeamViews::SetShown(select, false); }
