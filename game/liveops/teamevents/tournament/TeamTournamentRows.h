#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/liveops/teamevents/TeamMemberRow.h"
#include "game/services/accounts/records/TeamDetail.h"

class ThemeChanger;

// A member's row in the tournament. It shows the prize for the rank if the member has at least one point.
class TeamTournamentLBUserDetails final : public TeamMemberRow {
 public:
  static void Describe(Description<TeamTournamentLBUserDetails>& type);

 private:
  std::optional<ItemAmountPair> RewardOf(int index, int score) const override;
  void ShowTeam(const std::string& teamId) override;

  Ref<Image> TeamIcon;
  Ref<Text> TeamSloganText;
};

// A team's row in the tournament (template teamevents/team-row).
class TeamTournamentTeamDetail final : public Component {
 public:
  static void Describe(Description<TeamTournamentTeamDetail>& type);

  // Fills the row. `index` is the team's rank, counted from 0.
  void SetData(TeamPtr team, int index, int score);
  void OnClick();
  void RewardImgClick();

 private:
  void SetRank(int rank);
  void SetReward(int rank, int score);

  Ref<Text> rankText;
  Ref<Image> highestRankBlock;
  std::vector<SpritePtr> rankSprites;
  Ref<Image> Team_badge;
  Ref<Text> Team_name;
  Ref<Text> Team_Slogan_name;
  Ref<Text> TrmScore;
  Ref<GameObject> RewardAmount;
  Ref<Image> RewardAmountImg;
  Ref<Text> RewardAmountText;
  std::vector<SpritePtr> Rewardsprites;
  Ref<GameObject> ViewButtonPos;
  std::vector<Ref<ThemeChanger>> ThemeChangeAr;

  TeamPtr teamDetail;
};
