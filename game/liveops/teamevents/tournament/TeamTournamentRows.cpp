#include "game/liveops/teamevents/tournament/TeamTournamentRows.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentMainPopUp.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"
#include "game/social/teams/TeamViews.h"

REGISTER(TeamTournamentLBUserDetails);
REGISTER(TeamTournamentTeamDetail);

void TeamTournamentLBUserDetails::Describe(Description<TeamTournamentLBUserDetails>& type) {
  using Self = TeamTournamentLBUserDetails;
  type.Base<TeamMemberRow>().Field("TeamIcon", &Self::TeamIcon).Field("TeamSloganText", &Self::TeamSloganText);
}

void TeamTournamentLBUserDetails::ShowTeam(const std::string& teamId) {
  const TeamPtr team = AllTeams::GetTeamDetail(teamId);
  TeamIcon->Object().Parent()->SetActive(team != nullptr);
  if (!team) return;
  TeamViews::ShowBadge(TeamIcon, team->TeamIcon);
  TeamViews::ShowText(TeamSloganText, PlayerTexts::InReadersLanguage(team->TeamDESC));
}

std::optional<ItemAmountPair> TeamTournamentLBUserDetails::RewardOf(int index, int score) const {
  const GenericRewardHolder* const reward = TeamTournamentController::instance->UserRewardOf(index);
  return reward && score > 0 ? reward->Item(0) : std::nullopt;
}

void TeamTournamentTeamDetail::Describe(Description<TeamTournamentTeamDetail>& type) {
  using Self = TeamTournamentTeamDetail;
  type.Field("rankText", &Self::rankText)
      .Field("highestRankBlock", &Self::highestRankBlock)
      .Field("rankSprites", &Self::rankSprites)
      .Field("Team_badge", &Self::Team_badge)
      .Field("Team_name", &Self::Team_name)
      .Field("Team_Slogan_name", &Self::Team_Slogan_name)
      .Field("TrmScore", &Self::TrmScore)
      .Field("RewardAmount", &Self::RewardAmount)
      .Field("RewardAmountImg", &Self::RewardAmountImg)
      .Field("RewardAmountText", &Self::RewardAmountText)
      .Field("Rewardsprites", &Self::Rewardsprites)
      .Field("ViewButtonPos", &Self::ViewButtonPos)
      .Field("ThemeChangeAr", &Self::ThemeChangeAr)
      .Call("OnClick", &Self::OnClick)
      .Call("RewardImgClick", &Self::RewardImgClick);
}

void TeamTournamentTeamDetail::SetData(TeamPtr team, int index, int score) {
  teamDetail = std::move(team);
  Object().SetActive(true);
  TeamViews::ShowText(Team_name, teamDetail->TeamName);
  TeamViews::ShowText(Team_Slogan_name, PlayerTexts::InReadersLanguage(teamDetail->TeamDESC));
  TeamViews::ShowBadge(Team_badge, teamDetail->TeamIcon);
  TrmScore->SetText(KovrinExtensionsMethods::ToFormat(score));
  SetRank(index + 1);
  SetReward(index + 1, score);
  const bool isOwn = teamDetail->TeamID == TeamEventEntry::OwnTeamId();
  for (const Ref<ThemeChanger>& changer : ThemeChangeAr) changer->SetTheme(isOwn ? 1 : 0);
}

void TeamTournamentTeamDetail::SetRank(int rank) {
  const bool hasMedal = rank <= int(rankSprites.size());
  highestRankBlock->Object().SetActive(hasMedal);
  if (hasMedal) highestRankBlock->SetSprite(rankSprites[rank - 1]);
  rankText->Object().SetActive(!hasMedal);
  rankText->SetText(Concat(rank));
}

void TeamTournamentTeamDetail::SetReward(int rank, int score) {
  const GenericRewardHolder* const reward = TeamTournamentController::instance->TeamRewardOf(rank - 1);
  const std::optional<ItemAmountPair> first = reward && score > 0 ? reward->Item(0) : std::nullopt;
  RewardAmount->SetActive(first.has_value());
  if (!first) return;
  RewardAmountImg->SetSprite(Rewardsprites[std::min(rank, int(Rewardsprites.size())) - 1]);
  RewardAmountText->SetText(first->AmountDisplayString());
}

void TeamTournamentTeamDetail::RewardImgClick() { ToastMessageController::Show("Reward will be devided by 50"); }

void TeamTournamentTeamDetail::OnClick() {
  if (!ViewTeamButtonController::instance) return;
  ViewTeamButtonController::instance->ViewTeamClick(
      teamDetail, *ViewButtonPos, {Object().GetAbove<TeamTournamentMainPopUp>(), &TeamTournamentMainPopUp::ClosePopup});
}
