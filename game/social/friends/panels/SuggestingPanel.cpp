/*
 * Fills a fixed set of rows with suggested players and thins them out later. A derived panel
 * decides when to call ShowSuggestions. While the panel is enabled, each change of the friends'
 * data runs LeaveOutAcquaintances on the rows that are still visible. Both finish with ShowCount,
 * which hides the whole section when no row is left.
 */
#include "game/social/friends/panels/SuggestingPanel.h"

#include "engine/ui/Text.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/rows/FriendsRequest_LbUserDetails.h"

void SuggestingPanel::Describe(Description<SuggestingPanel>& type) {
  type.Field("suggestedFriendsMainParent", &SuggestingPanel::suggestedFriendsMainParent)
      .Field("suggestedFriendsList", &SuggestingPanel::suggestedFriendsList)
      .Field("suggestedFriendsShowText", &SuggestingPanel::suggestedFriendsShowText);
}

void SuggestingPanel::OnEnabled() {
  GameFriendsManager::onGameFriendsDataChanged.AddWhileEnabled(this, &SuggestingPanel::LeaveOutAcquaintances);
}

void SuggestingPanel::ShowSuggestions() {
  const int maxSuggestedPlayersCount = int(suggestedFriendsList.size());
  // Asks for as many players as there are rows, since the ids are used below as far as they go to
  // index the rows. No result counts as an empty list, which hides the section.
  const std::vector<std::string> ids =
      HelperFunctions::GetNearerUsers(CurrentUser::User()->ReachLevel, maxSuggestedPlayersCount, {})
          .value_or(std::vector<std::string>());
  FriendsScreens::HideRows(suggestedFriendsList, ids.size());
  for (int i = 0; i < std::ssize(ids); ++i) {
    suggestedFriendsList[i]->Object().SetActive(true);
    suggestedFriendsList[i]->SetData(AllUsers::GetUserDetail(ids[i]), i, FriendRequestType::Add);
  }
  ShowCount(int(ids.size()));
}

void SuggestingPanel::LeaveOutAcquaintances() {
  const GameFriendsManager& friends = *GameFriendsManager::Instance;
  int shown = 0;
  for (const Ref<FriendsRequest_LbUserDetails>& row : suggestedFriendsList) {
    // A row that was hidden earlier isn't looked at again, so its place stays empty until the next
    // ShowSuggestions. If one of 5 players becomes a friend, the count goes from "5/5" to "4/5".
    if (!row->Object().IsActive()) continue;
    const std::string id = row->GetUserID();
    const bool isStranger = !id.empty() && !friends.IsUserFriend(id) && !friends.IsUserRequested(id);
    row->Object().SetActive(isStranger);
    // The player may have sent this request from another screen, such as the search.
    if (friends.IsAlreadyRequestSent(id)) row->SetRequestBtns(FriendRequestType::RequestSent);
    shown += isStranger;
  }
  ShowCount(shown);
}

void SuggestingPanel::ShowCount(int shown) {
  suggestedFriendsMainParent->SetActive(shown > 0);
  suggestedFriendsShowText->SetPlain(Concat(shown, "/", suggestedFriendsList.size()));
}
