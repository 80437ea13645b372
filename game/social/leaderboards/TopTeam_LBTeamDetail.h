#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/leaderboards/LeaderBoardList.h"

class ThemeChanger;

// A team in a ranking. It is a row, or a place on the podium, where some of the parts are missing.
class TopTeam_LBTeamDetail final : public Component {
 public:
  struct TeamBlock {
    static void Describe(Description<TeamBlock>& type);
    Ref<Image> Team_badge;
    Ref<Text> Team_name;
    Ref<Text> Team_dec;
  };
  struct RightBlock {
    static void Describe(Description<RightBlock>& type);
    Ref<Text> Members;
    Ref<Text> Score;
  };

  static void Describe(Description<TopTeam_LBTeamDetail>& type);

  void SetData(const TeamPtr& teamdetail, int rowIndex);
  // Sets theme 1 if this is the player's own team, otherwise theme 0.
  void SetPrefabThemeChange();
  void ChangeTheme(int themeIndex);
  void OnClick();

  int index = 0;
  TeamPtr teamDetail;

 private:
  RankBlock rankblock;
  TeamBlock teamblock;
  RightBlock rightBlock;
  std::vector<Ref<ThemeChanger>> ThemeChangeAr;
};
