/*
 * Keeps the side tabs, the title and the popup's header in step with the chosen tab and the
 * player's team. A click runs through SideTabClick, which sets the connect block, switches the
 * panels and passes the team to CommunityPopupCotroller. Team events arrive in RaiseOnUpdate,
 * which opens the team tab and lets UpdateApplyButtonOnOff choose its buttons and view. The team
 * itself is read from OwnTeam, which is refreshed here once the current user is loaded.
 */
#include "game/social/community/CommunityTabController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/community/TeamFunctionlityOnLevel.h"

REGISTER(CommunityTabController);

void CommunityTabController::Describe(Description<CommunityTabController>& type) {
  using Self = CommunityTabController;
  type.Field("TeamCreateLockFunctionality", &Self::TeamCreateLockFunctionality)
      .Field("SideTabs", &Self::SideTabs)
      .Field("ConnectFBBlock", &Self::ConnectFBBlock)
      .Field("ChatTapButton", &Self::ChatTapButton)
      .Field("MyTeamTapButton", &Self::MyTeamTapButton)
      .Field("CreateTeamTapButton", &Self::CreateTeamTapButton)
      .Field("JoinTeamTapButton", &Self::JoinTeamTapButton)
      .Field("awaitedTabButton", &Self::awaitedTabButton)
      .Field("lockedView", &Self::lockedView)
      .Field("awaitedView", &Self::awaitedView)
      .Field("memberView", &Self::memberView)
      .Field("founderView", &Self::founderView)
      .Field("title", &Self::title)
      .Field("titles", &Self::titles)
      .Call("SideTabClick", &Self::SideTabClick)
      .Call("UpdateOnActive", &Self::UpdateOnActive);
}

void CommunityTabController::OnEnabled() {
  AllUsersListener::onUpdateCurrentTeam.AddWhileEnabled(this, &CommunityTabController::RaiseOnUpdate);
  AllUsersListener::onRemoveCurrentTeam.AddWhileEnabled(this, &CommunityTabController::RaiseOnUpdate);
}

void CommunityTabController::OnDisabled() {
  // Drops the delayed click of RaiseOnUpdate, which would otherwise open the team tab after the
  // popup has closed.
  Tween::KillAll(this);
  CurrentOpenSideTab = kNoTab;
  // The popup stays in memory after closing. Hide its panels. Otherwise the last one would be enabled again together
  // with the popup.
  for (const LeaderBoardTopbar& tab : SideTabs) tab.ShowPanel(false);
}

void CommunityTabController::SideTabClick(int index) {
  // Stored before any panel is shown. If a panel's OnEnabled opens another tab, that tab's index
  // stays here.
  CurrentOpenSideTab = index;
  // Must come before SetTab, which reads the block's state. For a signed-out player, index 4 turns
  // the block on, so tab 4 is marked but its panel stays hidden.
  SetConnectToFbView(index);
  SetTab(SideTabs, index);
  if (index >= 0 && index < std::ssize(titles)) title->SetTerm(titles[index]);
  RefreshTeamIcon();
}

void CommunityTabController::SetConnectToFbView(int index) {
  ConnectFBBlock->SetActive(index == kGlobalChatTab && !MyLoginManager::IsLoggedIn());
}

// An index outside the list, such as kNoTab, marks no tab and hides all panels.
void CommunityTabController::SetTab(const std::vector<LeaderBoardTopbar>& tabs, int index) {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i].Mark(i == index);
    if (i != index) tabs[i].ShowPanel(false);
  }
  // Show the chosen panel last, because its OnEnabled may open another tab.
  if (index >= 0 && index < std::ssize(tabs)) tabs[index].ShowPanel(!ConnectFBBlock->IsActive());
}

// Three flags select one state: locked, awaited, member or founder. For example, unlocked and
// known without a team shows the founder view and the create and join buttons. The member state
// does not test `known`, so the states exclude each other only as long as Find() returns null
// while the team is unknown.
void CommunityTabController::UpdateApplyButtonOnOff() {
  const bool unlocked = TeamCreateLockFunctionality->IsUnlockedTeamFunctionality();
  const bool known = OwnTeam::IsKnown();
  const bool joined = OwnTeam::Find() != nullptr;
  for (GameObject* const part : {TeamCreateLockFunctionality->lockedTabButton.Get(), lockedView.Get()})
    part->SetActive(!unlocked);
  for (GameObject* const part : {awaitedTabButton.Get(), awaitedView.Get()}) part->SetActive(unlocked && !known);
  for (GameObject* const part : {ChatTapButton.Get(), MyTeamTapButton.Get(), memberView.Get()})
    part->SetActive(unlocked && joined);
  for (GameObject* const part : {CreateTeamTapButton.Get(), JoinTeamTapButton.Get(), founderView.Get()})
    part->SetActive(unlocked && known && !joined);
}

// The buttons are updated even before the user is loaded, so that the awaited state can be shown.
void CommunityTabController::UpdateTab() {
  if (CurrentUser::IsCurrentUserLoaded()) OwnTeam::Refresh();
  UpdateApplyButtonOnOff();
}

void CommunityTabController::UpdateOnActive() {
  DebugClass::DebugErrorMessage(OwnTeam::Find() ? "TeamJoined1111" : "TeamNotJoined1111");
  UpdateTab();
}

// Until the user is loaded, the header keeps what it shows.
void CommunityTabController::RefreshTeamIcon() {
  if (!CurrentUser::IsCurrentUserLoaded()) return;
  OwnTeam::Refresh();
  const TeamPtr team = OwnTeam::Find();
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->ShowHeader(team);
  DebugClass::DebugMessageWithColor(team ? Concat("chat tab: ", team->TeamName) : "create tab", "yellow");
}

// The argument is ignored because joining and leaving share this handler; OwnTeam tells which of
// them happened. After joining, the team tab is clicked twice, at once and 0.1 seconds later.
void CommunityTabController::RaiseOnUpdate(const TeamPtr& /*team*/) {
  constexpr float kSecondClickDelay = 0.1f;
  if (!CurrentUser::IsCurrentUserLoaded()) return;
  OwnTeam::Refresh();
  const bool joined = OwnTeam::Find() != nullptr;
  DebugClass::DebugErrorMessage(joined ? "TeamJoined" : "TeamNotJoined");
  if (joined) Tween::After(this, kSecondClickDelay, [this] { SideTabClick(kTeamTab); });
  SideTabClick(kTeamTab);
  UpdateTab();
}
