#include "game/social/teams/JoinTeam_LBTeamDetail.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/social/teams/AboutJoinTeamPopup.h"

REGISTER(JoinTeam_LBTeamDetail);

void JoinTeam_LBTeamDetail::TeamBlock::Describe(Description<TeamBlock>& type) {
  type.Field("Team_badge", &TeamBlock::Team_badge)
      .Field("Team_name", &TeamBlock::Team_name)
      .Field("Team_Desc", &TeamBlock::Team_Desc);
}

void JoinTeam_LBTeamDetail::RightBlock::Describe(Description<RightBlock>& type) {
  type.Field("Members", &RightBlock::Members)
      .Field("MembersTagText", &RightBlock::MembersTagText)
      .Field("JoinBtn", &RightBlock::JoinBtn);
}

void JoinTeam_LBTeamDetail::Describe(Description<JoinTeam_LBTeamDetail>& type) {
  type.Field("teamblock", &JoinTeam_LBTeamDetail::teamblock)
      .Field("rightBlock", &JoinTeam_LBTeamDetail::rightBlock)
      .Field("privateMark", &JoinTeam_LBTeamDetail::privateMark)
      .Call("JoinClick", &JoinTeam_LBTeamDetail::JoinClick);
}

void JoinTeam_LBTeamDetail::SetData(const TeamPtr& teamdetail, int rowIndex) {
  teamDetail = teamdetail;
  index = rowIndex;
  TeamViews::ShowText(teamblock.Team_name, teamDetail->TeamName);
  TeamViews::ShowBadge(teamblock.Team_badge, teamDetail->TeamIcon);
  TeamViews::ShowText(teamblock.Team_Desc, PlayerTexts::InReadersLanguage(teamDetail->TeamDESC));
  teamDetail->Member = std::min(int(std::ranges::count(teamDetail->TeamUserIDs, ',')) + 1, TeamViews::kMaxMembers);
  TeamViews::ShowMemberCount(rightBlock.Members, teamDetail->Member);
  TeamViews::SetShown(privateMark, teamDetail->TeamType == TeamViews::kPrivate);
}

void JoinTeam_LBTeamDetail::JoinClick() {
  if (teamDetail) AboutJoinTeamPopup::OpenForJoining(teamDetail);
}
