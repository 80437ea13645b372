/*
 * Fills a panel with friend requests, friends made in the game and suggested players. Opening the
 * panel and two events of GameFriendsManager both lead to Refresh, which runs InitView as a
 * routine. InitView waits for the friends' data if it isn't there yet, then fills the three
 * sections one after the other. The handle `filling` keeps two runs from overlapping, and
 * `isFriendsSuggested` keeps the suggestions the same until the panel is opened or hidden again.
 */
#include "game/social/friends/panels/GamePlayMatesPopupController.h"

#include "engine/ui/Text.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/requests/FriendsRequestPopupController.h"
#include "game/social/friends/rows/PlayMateFriendUI.h"

REGISTER(GamePlayMatesPopupController);

void GamePlayMatesPopupController::Describe(Description<GamePlayMatesPopupController>& type) {
  using Self = GamePlayMatesPopupController;
  type.Base<SuggestingPanel>()
      .Inject(&Self::popupManager)
      .Field("popUpTarget", &Self::popUpTarget)
      .Field("scrollTarget", &Self::scrollTarget)
      .Field("noPlaymatesMessage", &Self::noPlaymatesMessage)
      .Field("signInMessage", &Self::signInMessage)
      .Field("rankSpriteList", &Self::rankSpriteList)
      .Field("friendRequestsMainParent", &Self::friendRequestsMainParent)
      .Field("friendRequestsList", &Self::friendRequestsList)
      .Field("friendRequestsShowText", &Self::friendRequestsShowText)
      .Field("Loader", &Self::Loader)
      .Field("playmatesListParent", &Self::playmatesListParent)
      .Field("playmatesFriendsDataShowLimit", &Self::playmatesFriendsDataShowLimit)
      .Field("playMateFriendUITemplate", &Self::playMateFriendUITemplate)
      .Field("playmatesShowText", &Self::playmatesShowText)
      .Call("OnShowPopUp", &Self::OnShowPopUp)
      .Call("OnHidePopUp", &Self::OnHidePopUp)
      .Call("OnButtonClick_ClosePopUp", &Self::OnButtonClick_ClosePopUp)
      .Call("OnButtonClick_AddMates", &Self::OnButtonClick_AddMates);
}

void GamePlayMatesPopupController::OnCreated() {
  if (!Instance) Instance = this;
}

void GamePlayMatesPopupController::OnEnabled() {
  // The base class subscribes its own handler here, which hides suggested players who have become
  // friends. Without this call they would stay, because Refresh draws the suggestions only once
  // per opening.
  SuggestingPanel::OnEnabled();
  GameFriendsManager::onGameFriendsDataChanged.AddWhileEnabled(this, &GamePlayMatesPopupController::Refresh);
  GameFriendsManager::onPlayersLoaded.AddWhileEnabled(this, &GamePlayMatesPopupController::Refresh);
}

void GamePlayMatesPopupController::OnShowPopUp() {
  isFriendsSuggested = false;
  // The target must be active before Refresh, which does nothing for a hidden panel. Stopping the
  // old run matters too, since Refresh also does nothing while one is under way.
  popUpTarget->SetActive(true);
  filling.Stop();
  Refresh();
}

void GamePlayMatesPopupController::OnHidePopUp() {
  isFriendsSuggested = false;
  popUpTarget->SetActive(false);
}

void GamePlayMatesPopupController::OnButtonClick_AddMates() { FriendsRequestPopupController::ShowOn(*popupManager); }

void GamePlayMatesPopupController::Refresh() {
  // An update that arrives during a run is dropped, not queued. One that comes while InitView
  // waits isn't lost, because the routine reads the friends' data only after the wait.
  if (popUpTarget->IsActiveInTree() && !filling) filling = Run(InitView());
}

Routine GamePlayMatesPopupController::InitView() {
  const bool isGuest = !MyLoginManager::IsLoggedIn();
  signInMessage->SetActive(isGuest);
  // Hide the list only if the player is signed out, or if its data must be loaded first. Otherwise it would lose its
  // scroll position at every update.
  if (isGuest || !GameFriendsManager::Instance->isInitialized) {
    ResetView();
    if (isGuest) co_return;
    co_await FriendsScreens::WaitForFriends(Loader);
    co_await UnscaledSeconds(1);
  }
  Loader->SetActive(false);
  InitPlayMates();
  SetSuggestedFriendsView();
  SetFriendRequestsView();
}

void GamePlayMatesPopupController::ResetView() {
  noPlaymatesMessage->SetActive(false);
  scrollTarget->SetActive(false);
}

void GamePlayMatesPopupController::InitPlayMates() {
  const UserGameFriendsData& record = GameFriendsManager::Instance->userGameFriendsData;
  std::vector<UserPtr> mates;
  for (const GameFriend& gameFriend : record.gameFriends) {
    // A friend whose record isn't loaded is skipped for now. The event onPlayersLoaded calls
    // Refresh again, which picks up records that have arrived since.
    const UserPtr known = AllUsers::GetUserDetail(gameFriend.userID);
    if (known && !HelperFunctions::IsSocialFriend(gameFriend.userID)) mates.push_back(known);
  }
  scrollTarget->SetActive(!mates.empty() || !record.gameFriendRequests.empty());
  // Reads back the state set on the line above, so exactly one of the list and the message is
  // switched on.
  noPlaymatesMessage->SetActive(!scrollTarget->IsActive());
  playmatesListParent->SetActive(!mates.empty());

  // Sorting must come before the cut, so that the limit drops the friends with the oldest
  // LastUpdateTime. With 130 friends and a limit of 100, the 30 oldest are left out.
  std::ranges::stable_sort(mates, std::greater(), &LBUserDetail::LastUpdateTime);
  mates.resize(std::min(mates.size(), size_t(playmatesFriendsDataShowLimit)));
  FriendsScreens::HideRows(generatedplayMateFriendUIs);
  for (int i = 0; i < std::ssize(mates); ++i) {
    PlayMateFriendUI& row = GetUnusedFriendsPlayerDetailClone();
    row.Object().SetActive(true);
    row.UpdateData({mates[i], i});
  }
  // The list is already cut here, so the first number is the count of rows shown: 12 friends with
  // a limit of 100 give "12/100", and 130 friends give "100/100".
  playmatesShowText->SetPlain(Concat(mates.size(), "/", playmatesFriendsDataShowLimit));
}

PlayMateFriendUI& GamePlayMatesPopupController::GetUnusedFriendsPlayerDetailClone() {
  return FriendsScreens::UnusedRow(generatedplayMateFriendUIs, *playMateFriendUITemplate, *playmatesListParent);
}

void GamePlayMatesPopupController::SetSuggestedFriendsView() {
  // std::exchange sets the flag and returns its old value, so only the first call after an opening
  // picks players. Later refreshes leave the rows as they are.
  if (!std::exchange(isFriendsSuggested, true)) ShowSuggestions();
}

void GamePlayMatesPopupController::SetFriendRequestsView() {
  const std::vector<std::string> senders = FriendsRequestPopupController::GetCurrentExistedAskToAddUsers();
  // The rows for requests are a fixed set, and none are added. With 7 senders and 5 rows, the 5
  // oldest requests are shown and the text reads "5/7".
  const size_t shown = std::min(senders.size(), friendRequestsList.size());
  friendRequestsMainParent->SetActive(shown > 0);
  FriendsScreens::HideRows(friendRequestsList, shown);
  for (size_t i = 0; i < shown; ++i) {
    friendRequestsList[i]->Object().SetActive(true);
    friendRequestsList[i]->SetData(AllUsers::GetUserDetail(senders[i]), int(i), FriendRequestType::AskToAdd);
  }
  friendRequestsShowText->SetPlain(Concat(shown, "/", senders.size()));
}
