#include "game/social/teams/RecyclableAboutJoinTeamMembers.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/List.h"
#include "game/social/leaderboards/TopPlayers_LBUserDetail.h"

REGISTER(RecyclableAboutJoinTeamMembers);

void RecyclableAboutJoinTeamMembers::Describe(Description<RecyclableAboutJoinTeamMembers>& type) {
  type.Field("_recyclableScrollView", &RecyclableAboutJoinTeamMembers::_recyclableScrollView);
}

void RecyclableAboutJoinTeamMembers::InitData(std::vector<UserPtr> users) {
  const bool sameTeam = !members.empty() && !users.empty() && members.front()->TeamID == users.front()->TeamID;
  members = std::move(users);
  if (!_recyclableScrollView) return;
  if (std::exchange(isSource, true)) return _recyclableScrollView->Reload(sameTeam ? List::KeepPlace : List::ToStart);
  _recyclableScrollView->SetSource({.count = [this] { return GetItemCount(); },
                                    .fill = [this](GameObject& cell, int index) { SetCell(cell, index); }});
}

void RecyclableAboutJoinTeamMembers::SetCell(GameObject& cell, int index) {
  cell.Get<TopPlayers_LBUserDetail>()->SetData(members[index], index, SelectPopup::AboutJoinTeamPopup);
}
