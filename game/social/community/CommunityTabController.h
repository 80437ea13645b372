#pragma once

#include <string>
#include <vector>

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/ThemeChangerButton.h"

class TeamFunctionlityOnLevel;
class Text;

// The community popup's side tabs. Which of the team's tabs stand there follows the player's team and level.
class CommunityTabController final : public Component {
 public:
  static constexpr int kNoTab = -1;
  static constexpr int kTeamTab = 0;
  static constexpr int kChatTab = 3;
  static constexpr int kSignInTab = 4;

  static inline Ref<CommunityTabController> instance;

  static void Describe(Description<CommunityTabController>& type);

  void SideTabClick(int index);
  void UpdateTab();
  void UpdateOnActive();
  // The player's team has become another, or none.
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
  // The four faces of the team tab. The awaited one stands while it is not known whether he has a team.
  Ref<GameObject> lockedView;
  Ref<GameObject> awaitedView;
  Ref<GameObject> memberView;
  Ref<GameObject> founderView;
  Ref<Text> title;
  // A term for each tab.
  std::vector<std::string> titles;
};
