#pragma once

#include <string>
#include <vector>

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/ThemeChangerButton.h"

class TeamFunctionlityOnLevel;
class Text;

// The side tabs of the community popup. The player's team and level decide which of the team's tabs are shown.
class CommunityTabController final : public Component {
 public:
  static constexpr int kNoTab = -1;
  static constexpr int kTeamTab = 0;
  static constexpr int kChatTab = 3;
  static constexpr int kGlobalChatTab = 4;

  static inline Ref<CommunityTabController> instance;

  static void Describe(Description<CommunityTabController>& type);

  void SideTabClick(int index);
  void UpdateTab();
  void UpdateOnActive();
  // Called when the player has founded, joined or left a team. Opens the team tab.
  void RaiseOnUpdate(const TeamPtr& team);
  void UpdateApplyButtonOnOff();
  void SetTab(const std::vector<LeaderBoardTopbar>& tabs, int index);
  void SetConnectToFbView(int index);
  void RefreshTeamIcon();

  void OnCreated() override { instance = this; }
  void OnEnabled() override;
  void OnDisabled() override;

  int CurrentOpenSideTab = kNoTab;

 private:
  Ref<TeamFunctionlityOnLevel> TeamCreateLockFunctionality;
  std::vector<LeaderBoardTopbar> SideTabs;
  Ref<GameObject> ConnectFBBlock;
  Ref<GameObject> ChatTapButton;
  Ref<GameObject> MyTeamTapButton;
  Ref<GameObject> CreateTeamTapButton;
  Ref<GameObject> JoinTeamTapButton;
  Ref<GameObject> awaitedTabButton;
  // These four are the views of the team tab. Only one is shown:
  //   lockedView: the player's level is too low for teams
  //   awaitedView: the game does not know yet whether the player has a team
  //   memberView: the player has a team
  //   founderView: the player has none, and can found one here
  Ref<GameObject> lockedView;
  Ref<GameObject> awaitedView;
  Ref<GameObject> memberView;
  Ref<GameObject> founderView;
  Ref<Text> title;
  // The text key of each tab's title.
  std::vector<std::string> titles;
};
