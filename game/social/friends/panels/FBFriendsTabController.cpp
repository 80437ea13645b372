#include "game/social/friends/panels/FBFriendsTabController.h"

#include "engine/ui/Text.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/rows/FriendsPlayerDetails.h"

REGISTER(FBFriendsTabController);

void FBFriendsTabController::Describe(Description<FBFriendsTabController>& type) {
  using Self = FBFriendsTabController;
  type.Base<SuggestingPanel>()
      .Field("NoRecordFoundText", &Self::NoRecordFoundText)
      .Field("LoginRequiredObject", &Self::LoginRequiredObject)
      .Field("friendsListObject", &Self::friendsListObject)
      .Field("listParent", &Self::listParent)
      .Field("friendsPlayerDetailsTemplate", &Self::friendsPlayerDetailsTemplate)
      .Field("friendsShowText", &Self::friendsShowText)
      .Field("fbFriendsDataShowLimit", &Self::fbFriendsDataShowLimit)
      .Call("InitializeTab", &Self::InitializeTab);
}

void FBFriendsTabController::InitializeTab() {
  ResetView();
  SetListData();
  const bool isConnected = MyLoginManager::IsLoggedInWithFacebook();
  friendsListObject->SetActive(isConnected && !_fbFriendList.empty());
  SetFriendsViewList();
  NoRecordFoundText->SetActive(isConnected && _fbFriendList.empty());
  LoginRequiredObject->SetActive(!isConnected);
  SetSuggestedFriendsView();
}

void FBFriendsTabController::ResetView() { FriendsScreens::HideRows(generatedFriendsPlayerDetails); }

void FBFriendsTabController::SetListData() {
  _fbFriendList.clear();
  if (!APIHandler::THIS || APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet()) return;
  UserManager::UpdatedUserIfRequire();
  if (facebookLoginScript::Instance) {
    for (const FBFriendData& entry : facebookLoginScript::Instance->fbFriendsDataList.data) {
      if (const UserPtr player = UserManager::GetUserFromFBUserId(entry.id))
        _fbFriendList.emplace_back(entry).level = player->ReachLevel;
    }
  }
  const UserPtr own = CurrentUser::User();
  _fbFriendList.push_back({own->FBUserID, own->DisplayName, {{.url = own->FBProfilePicUrl}}, own->ReachLevel});
  std::ranges::stable_sort(_fbFriendList, std::greater(), &FBFriendData::level);
  _fbFriendList.resize(std::min(_fbFriendList.size(), size_t(fbFriendsDataShowLimit)));
}

void FBFriendsTabController::SetFriendsViewList() {
  for (int i = 0; i < std::ssize(_fbFriendList); ++i) {
    FriendsPlayerDetails& row = GetUnusedFriendsPlayerDetailClone();
    row.Object().SetActive(true);
    row.SetData(_fbFriendList[i], i, SelectPopup::CommunityPopup);
  }
  friendsShowText->SetPlain(Concat(_fbFriendList.size(), "/", fbFriendsDataShowLimit));
  friendsShowText->Object().Parent()->SetSibling(0);
}

FriendsPlayerDetails& FBFriendsTabController::GetUnusedFriendsPlayerDetailClone() {
  return FriendsScreens::UnusedRow(generatedFriendsPlayerDetails, *friendsPlayerDetailsTemplate, *listParent);
}
