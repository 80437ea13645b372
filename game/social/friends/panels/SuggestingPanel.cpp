#include "game/social/friends/panels/SuggestingPanel.h"

#include "engine/ui/Text.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/rows/FriendsRequest_LbUserDetails.h"

void SuggestingPanel::Describe(Description<SuggestingPanel>& type) {
  type.Field("suggestedFriendsMainParent", &SuggestingPanel::suggestedFriendsMainParent)
      .Field("suggestedFriendsList", &SuggestingPanel::suggestedFriendsList)
      .Field("suggestedFriendsShowText", &SuggestingPanel::suggestedFriendsShowText);
}

void SuggestingPanel::ShowSuggestions() {
  const int maxSuggestedPlayersCount = int(suggestedFriendsList.size());
  const std::vector<std::string> ids =
      HelperFunctions::GetNearerUsers(CurrentUser::User()->ReachLevel, maxSuggestedPlayersCount, {})
          .value_or(std::vector<std::string>());
  suggestedFriendsMainParent->SetActive(!ids.empty());
  FriendsScreens::HideRows(suggestedFriendsList, ids.size());
  for (int i = 0; i < std::ssize(ids); ++i) {
    suggestedFriendsList[i]->Object().SetActive(true);
    suggestedFriendsList[i]->SetData(AllUsers::GetUserDetail(ids[i]), i, FriendRequestType::Add);
  }
  suggestedFriendsShowText->SetPlain(Concat(ids.size(), "/", maxSuggestedPlayersCount));
}
