/*
 * Shows one team in a ranking and opens its popup on a tap. SetData stores the team, fills the
 * texts and the badge, and then picks the theme, which marks the team of the signed-in player.
 * OnClick uses the stored team, so it does nothing before the first SetData with a team.
 */
#include "game/social/leaderboards/TopTeam_LBTeamDetail.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamActions.h"

REGISTER(TopTeam_LBTeamDetail);

void TopTeam_LBTeamDetail::TeamBlock::Describe(Description<TeamBlock>& type) {
  type.Field("Team_badge", &TeamBlock::Team_badge)
      .Field("Team_name", &TeamBlock::Team_name)
      .Field("Team_dec", &TeamBlock::Team_dec);
}

void TopTeam_LBTeamDetail::RightBlock::Describe(Description<RightBlock>& type) {
  type.Field("Members", &RightBlock::Members).Field("Score", &RightBlock::Score);
}

void TopTeam_LBTeamDetail::Describe(Description<TopTeam_LBTeamDetail>& type) {
  type.Field("rankblock", &TopTeam_LBTeamDetail::rankblock)
      .Field("teamblock", &TopTeam_LBTeamDetail::teamblock)
      .Field("rightBlock", &TopTeam_LBTeamDetail::rightBlock)
      .Field("ThemeChangeAr", &TopTeam_LBTeamDetail::ThemeChangeAr)
      .Call("OnClick", &TopTeam_LBTeamDetail::OnClick);
}

void TopTeam_LBTeamDetail::SetData(const TeamPtr& teamdetail, int rowIndex) {
  using namespace TeamViews;
  // Without a team the row is only hidden, not destroyed, so a later call with a team shows it
  // again.
  Object().SetActive(teamdetail != nullptr);
  if (!teamdetail) return;
  // Must be set before SetPrefabThemeChange, which compares the ID of the stored team.
  teamDetail = teamdetail;
  index = rowIndex;
  ShowText(teamblock.Team_name, teamDetail->TeamName);
  ShowText(teamblock.Team_dec, PlayerTexts::InReadersLanguage(teamDetail->TeamDESC));
  SetShown(teamblock.Team_dec, !PlayerTexts::IsBlank(teamDetail->TeamDESC));
  ShowBadge(teamblock.Team_badge, teamDetail->TeamIcon);
  ShowNumber(rightBlock.Score, teamDetail->TeamScore);
  ShowMemberCount(rightBlock.Members, teamDetail->Member);
  rankblock.Show(index);
  SetPrefabThemeChange();
}

void TopTeam_LBTeamDetail::SetPrefabThemeChange() {
  const std::string& own = CurrentUser::User()->TeamID;
  // The result becomes theme 1 for the player's own team and theme 0 for the others. A player
  // without a team has no ID to compare, so no row is marked.
  ChangeTheme(MyLoginManager::IsLoggedIn() && !own.empty() && own == teamDetail->TeamID);
}

void TopTeam_LBTeamDetail::ChangeTheme(int themeIndex) {
  for (const Ref<ThemeChanger>& look : ThemeChangeAr) look->SetTheme(themeIndex);
}

void TopTeam_LBTeamDetail::OnClick() {
  // The checks run from left to right and stop at the first that fails, so the team is looked up
  // only when the player is online.
  if (teamDetail && TeamActions::IsOnlineElseSay() && TeamActions::StillExistsElseSay(*teamDetail))
    AboutJoinTeamPopup::OpenFor(teamDetail);
}
