/*
 * Keeps the popup's header, with badge, name, slogan, faces and online count, in step with the
 * player's team, and switches between the chat tab and the team tab as the player gains or loses a
 * team. Changes of users and teams arrive as events and lead through UpdateTeamIcon to ShowHeader.
 * While isActive is set, a timer repeats the online count. The popup also runs a loader with time
 * limits, which the chat's rows use while they are measured.
 */
#include "game/social/community/CommunityPopupCotroller.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/InitializeUserData.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/CommunityTabController.h"
#include "game/social/community/FriendsHooks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/community/PopupView.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/teams/TeamManager.h"

REGISTER(CommunityPopupCotroller);

namespace {

// True also if no side tab is chosen yet. The automatic switches ask this first, so a player who
// is looking at some other tab is not pulled away from it.
bool IsTabOpenOrNone(int tab) {
  const CommunityTabController* const tabs = CommunityTabController::instance;
  return tabs && (tabs->CurrentOpenSideTab == tab || tabs->CurrentOpenSideTab == CommunityTabController::kNoTab);
}

void OpenSideTab(int tab) {
  if (!CommunityTabController::instance) return;
  CommunityTabController::instance->UpdateTab();
  CommunityTabController::instance->SideTabClick(tab);
}

}  // namespace

void CommunityPopupCotroller::Describe(Description<CommunityPopupCotroller>& type) {
  using Self = CommunityPopupCotroller;
  type.Base<PopupView>()
      .Field("TeamNameAr", &Self::TeamNameAr)
      .Field("OnlineUsersText", &Self::OnlineUsersText)
      .Field("TeamIconAr", &Self::TeamIconAr)
      .Field("ChatScrollView", &Self::ChatScrollView)
      .Field("slogans", &Self::slogans)
      .Field("mates", &Self::mates)
      .Call("CreateButtonClick", &Self::CreateButtonClick)
      .Call("ChatButtonClick", &Self::ChatButtonClick)
      .Call("TeamIconClick", &Self::TeamIconClick)
      .Call("InfoClick", &Self::InfoClick)
      .Call("ViewTeamClick", &Self::ViewTeamClick)
      .Call("OpenMiniLoginPopup", &Self::OpenMiniLoginPopup);
}

void CommunityPopupCotroller::OnCreated() {
  THIS = this;
  ServerClockPort::Get().FetchServerTime();
}

void CommunityPopupCotroller::OnStart() {
  FriendsHooks::StartService();
  Initilized();
  UpdateTeamIcon();
  isStartCall = true;
}

void CommunityPopupCotroller::Show() {
  isActive = true;
  PopupView::Show();
  // Subscribes on the first showing only. Otherwise each further showing would add the handlers
  // again, and one event would update the header several times.
  if (!std::exchange(subscribed, true)) Subscribe();
  UpdateTeamIcon();
  FriendsHooks::HideTeammateInvite();
  CountOnlineAgain();
}

// Counts the team's online members again and again while the popup is open. Nothing reports that a player goes offline.
void CommunityPopupCotroller::CountOnlineAgain() {
  constexpr float kSecondsBetweenCounts = 20;
  // Show may come while a count is still pending. Without the Kill, two chains of timers would run
  // side by side.
  countingOnline.Kill();
  // Ends the chain: a timer that fires after the popup was closed starts no new one.
  if (!isActive) return;
  SetOnlineUsersCount();
  countingOnline = Tween::After(this, kSecondsBetweenCounts, &CommunityPopupCotroller::CountOnlineAgain);
}

void CommunityPopupCotroller::Subscribe() {
  LeaderBoardUserDelegates::onUpdateUser.Add(this, &CommunityPopupCotroller::RaiseOnUpdate);
  LeaderBoardUserDelegates::onAddUser.Add(this, &CommunityPopupCotroller::RaiseOnUpdate);
  // If the server was away when the popup opened, the player's team is loaded later. Show it then.
  InitializeUserData::UserDataLoaded.Add(this, [this](bool isLoaded) {
    if (isLoaded && IsRunning()) UpdateTeamIcon();
  });
  using namespace LeaderBoardTeamDelegates;
  for (Event<const TeamPtr&>* const signal : {&onUpdateTeam, &onAddTeam, &onRemoveTeam})
    signal->Add(this, [this](const TeamPtr& team) { UpdateTeamIcon(team); });
}

void CommunityPopupCotroller::CloseClick() {
  isActive = false;
  PopupView::CloseClick();
}

void CommunityPopupCotroller::OnClose() {
  PopupView::OnClose();
  // Set here as well as in CloseClick, so that the counting also stops if the popup is closed in
  // another way.
  isActive = false;
  // The player may have joined or left a team, so update the badge on the main screen.
  if (TeamChatGenerator::instance && APIHandler::THIS) TeamChatGenerator::instance->UpdateTeamIcon();
}

void CommunityPopupCotroller::OnFocus(bool focused) {
  // Checked when the app gets the focus back, because the connection may have been lost in the
  // meantime.
  if (!focused || !isActive || InternetChecker::IsConnectedtoInternet()) return;
  ToastMessageController::Show("No Internet");
  CloseClick();
}

void CommunityPopupCotroller::UpdateTeamIcon() {
  // Refresh comes before Find, so that the header and the choice of tab rest on the refreshed
  // team.
  if (CurrentUser::IsCurrentUserLoaded()) OwnTeam::Refresh();
  const TeamPtr team = OwnTeam::Find();
  ShowHeader(team);
  // With a team, the chat replaces the team tab. Without one, the team tab replaces the chat. In
  // both cases an unchosen tab is filled too, and other tabs stay as they are.
  if (team && IsTabOpenOrNone(CommunityTabController::kTeamTab)) ChatButtonClick();
  if (!team && IsTabOpenOrNone(CommunityTabController::kChatTab)) CreateButtonClick();
  DebugClass::DebugMessageWithColor(
      Concat(team ? "chat" : "create", " tab forceUpdate: ", CurrentTeam::Team()->TeamName), "yellow");
  SetOnlineUsersCount();
}

void CommunityPopupCotroller::UpdateTeamIcon(const TeamPtr& team) {
  // A closed popup stays in memory. It is updated when it is shown again.
  if (!team || !IsRunning()) return;
  OwnTeam::Refresh();
  const TeamPtr own = OwnTeam::Find();
  // News of other teams does not matter while the player has a team. If Find gives none, go on, so
  // that the header changes to its form without a team.
  if (own && own->TeamID != team->TeamID) return;
  ShowHeader(own);
  if (own && IsTabOpenOrNone(CommunityTabController::kTeamTab)) ChatButtonClick();
}

void CommunityPopupCotroller::RaiseOnUpdate(const UserPtr& user) {
  // Find gives null for a player without a team, and the update then ends at its first check.
  if (user && user->ID == CurrentUser::User()->ID) UpdateTeamIcon(OwnTeam::Find());
}

void CommunityPopupCotroller::ShowHeader(const TeamPtr& team) {
  if (CommunityTabController::instance) CommunityTabController::instance->UpdateApplyButtonOnOff();
  // Without a team, the header shows icon 0 and the invitation to create a team.
  SetTeamIconAndName(team ? team->TeamIcon : 0, team ? team->TeamName : Terms::Get(CREATE_TEAM));
  for (const Ref<Text>& slogan : slogans) slogan->SetPlain(team ? PlayerTexts::InReadersLanguage(team->TeamDESC) : "");
  ShowMates(team);
  SetOnlineUsersCount();
}

void CommunityPopupCotroller::ShowMates(const TeamPtr& team) {
  std::vector<UserPtr> members;
  // Until users and teams are loaded the list stays empty, which hides the faces shown before.
  if (team && APIHandler::IsLoadedUsersAndTeams()) members = AllTeams::GetTeamMembers(team->TeamID);
  // A changed record is always a new object, so it is enough to compare the pointers.
  if (members == shownMates) return;
  shownMates = members;
  // The faces are a fixed row of places. With 8 places and 5 members, places 0 to 4 are filled and
  // 5 to 7 hidden. Members beyond the last place are not shown.
  for (size_t i = 0; i < mates.size(); ++i) {
    const Ref<ProfilePictureController> face = mates[i];
    face->Object().SetActive(i < members.size());
    if (i < members.size()) face->SetData(members[i]);
  }
}

void CommunityPopupCotroller::SetTeamIconAndName(int iconIndex, std::string_view nameText) {
  const TeamModuleScriptable& pictures = *APIHandler::THIS->teamModuleScriptable;
  for (const Ref<Image>& badge : TeamIconAr) badge->SetSprite(pictures.GetTeamIcon(iconIndex));
  for (const Ref<Text>& name : TeamNameAr) name->SetPlain(nameText);
}

void CommunityPopupCotroller::SetOnlineUsersCount() {
  // Members may have joined or left since the popup was opened.
  if (IsRunning()) ShowMates(OwnTeam::Find());
  if (!OnlineUsersText) return;
  const TeamPtr team = CurrentTeam::Team();
  if (PlayerTexts::IsBlank(team->TeamID)) return OnlineUsersText->SetPlain("");
  // At least 1, because std::clamp below needs an upper bound that is not under its lower bound.
  const int members = std::max(team->Member, 1);
  // The player's own record may say a little late that they are online. Until then, add them here.
  const int self = AllUsers::IsUserOnline(CurrentUser::User()->ID) ? 0 : 1;
  // The player looking at the popup counts as online, so the result is never under 1. With 20
  // members, 3 of them counted and the player's own record still offline, this gives 3 + 1 = 4,
  // shown as 4/20. A count above the number of members is cut down to it.
  const int online = std::clamp(TeamManager::GetOnlineTeamMembersCount() + self, 1, members);
  OnlineUsersText->SetTerm("Online : {0}/{1}", online, members);
}

void CommunityPopupCotroller::CreateButtonClick() { OpenSideTab(CommunityTabController::kTeamTab); }

void CommunityPopupCotroller::ChatButtonClick() {
  OpenSideTab(CommunityTabController::kChatTab);
  SetOnlineUsersCount();
}

void CommunityPopupCotroller::TeamIconClick() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->TeamIconClick();
}

void CommunityPopupCotroller::InfoClick() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->i_BtnClick();
}

void CommunityPopupCotroller::ViewTeamClick() {
  // Blocks input while the members load. The callback lifts the block even if the team can't be
  // shown because a popup is closing.
  ProcessInputBlocker::Instance->OpenProcessLoader(1);
  const auto show = [this] {
    // Asks for the team again instead of keeping it from the start, since loading may have changed
    // it.
    if (LBPopupManager::THIS && !GamePopup::IsClosing()) LBPopupManager::THIS->ViewOwnTeam(CurrentTeam::Team());
    ProcessInputBlocker::Instance->CloseProcessLoader();
  };
  LoadTeamUsersFromFirebase::Instance->LoadUsersOfTeam(CurrentTeam::Team()->TeamID, {this, show});
}

void CommunityPopupCotroller::OpenMiniLoginPopup() { PopupManager->Show<MiniLoginPopup>(); }

// Opens the loader for at most about `timer` seconds. Does nothing if a loader is already open, so
// repeated calls during a long fill don't pile up timers.
void CommunityPopupCotroller::LoadingActivate(float timer) {
  if (!IsInitilized || CheckLoadingActive()) return;
  // Must be set before CheckLoadingTimeOver runs below, which would otherwise close the loader at
  // once.
  isLoading = true;
  ProcessInputBlocker::Instance->OpenProcessLoader(1);
  Tween::After(this, timer, &CommunityPopupCotroller::LoadingDeActivate);
  CheckLoadingTimeOver();
}

// A second guard beside the timer: looks every 3 seconds whether loading has ended, and then makes
// sure that the loader is closed. With a timer of 5 seconds, the checks at 0 and 3 go on waiting,
// and the one at 6 ends the chain.
void CommunityPopupCotroller::CheckLoadingTimeOver() {
  constexpr float kRecheckSeconds = 3;
  if (!IsInitilized) return;
  if (!isLoading) return LoadingDeActivate();
  Tween::After(this, kRecheckSeconds, &CommunityPopupCotroller::CheckLoadingTimeOver);
}

// Closes the open loader after a short delay rather than at once. The timer of LoadingActivate
// keeps running, and the earlier of the two closes it. If the loader opened at 0 with 1 second and
// this is called at 0.2 with 0.5, it closes at 0.7.
void CommunityPopupCotroller::CheckLoadingDeActivate(float timer) {
  if (!IsInitilized || !CheckLoadingActive()) return;
  isLoading = true;
  Tween::After(this, timer, &CommunityPopupCotroller::LoadingDeActivate);
}

void CommunityPopupCotroller::LoadingDeActivate() {
  if (!IsInitilized) return;
  isLoading = false;
  // Several timers may end here for one loader, so close it only if it is still open.
  if (CheckLoadingActive()) ProcessInputBlocker::Instance->CloseProcessLoader();
}

bool CommunityPopupCotroller::CheckLoadingActive() const {
  return ProcessInputBlocker::Instance && ProcessInputBlocker::Instance->IsProcessLoadingOpen();
}

void CommunityPopupCotroller::HideMsg() {
  const Scroll* const chat = ChatScrollView;
  const Rect* const rows = chat ? chat->Content() : nullptr;
  if (!rows) return;
  // The rows are only switched off, not destroyed, so they can be shown again.
  for (GameObject* const row : rows->Object().Children()) row->SetActive(false);
}
