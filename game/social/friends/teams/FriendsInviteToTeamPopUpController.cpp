#include "game/social/friends/teams/FriendsInviteToTeamPopUpController.h"

#include "engine/ui/InputField.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/shell/localisation/TextSearch.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(FriendsInviteToTeamPopUpController);

void FriendsInviteToTeamPopUpController::Describe(Description<FriendsInviteToTeamPopUpController>& type) {
  type.Base<PlayerListPopup>().Call("FindClick", &FriendsInviteToTeamPopUpController::FindClick);
}

void FriendsInviteToTeamPopUpController::OnEnabled() {
  GameFriendsManager::onGameFriendsDataChanged.AddWhileEnabled(this, &FriendsInviteToTeamPopUpController::UpdateUsers);
  GameFriendsManager::onPlayersLoaded.AddWhileEnabled(this, &FriendsInviteToTeamPopUpController::UpdateUsers);
}

std::vector<std::string> FriendsInviteToTeamPopUpController::GetCurrentExistedAddedUsers() {
  std::vector<std::string> ids;
  const auto take = [&](const std::string& id) {
    const UserPtr user = AllUsers::GetUserDetail(id);
    if (user && user->TeamID != CurrentUser::User()->TeamID && std::ranges::count(ids, id) == 0) ids.push_back(id);
  };
  for (const GameFriend& mate : GameFriendsManager::Instance->userGameFriendsData.gameFriends) take(mate.userID);
  if (facebookLoginScript::Instance) {
    for (const FBFriendData& entry : facebookLoginScript::Instance->fbFriendsDataList.data) take(entry.id);
  }
  return ids;
}

bool FriendsInviteToTeamPopUpController::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  return IsFoundIn(fullName, substr);
}

void FriendsInviteToTeamPopUpController::UpdateUsers() {
  std::vector<RequestUser> entries;
  for (const std::string& id : GetCurrentExistedAddedUsers())
    entries.push_back({id, FriendRequestType::InviteFBFriend});
  Fill(std::move(entries));
}

void FriendsInviteToTeamPopUpController::ResetUsers() {
  DebugClass::DebugErrorMessage("ResetUsers");
  Fill(RequestAllusersIds);
}

void FriendsInviteToTeamPopUpController::FindClickSubString() {
  if (!AcceptsSearch()) return;
  const std::string_view wanted = Strings::Trim(inputField->GetText());
  size_t found = 0;
  for (const auto& [id, type] : RequestAllusersIds) {
    const UserPtr user = AllUsers::GetUserDetail(id);
    if (user && (IsSubStringExist(id, wanted) || IsSubStringExist(user->DisplayName, wanted)))
      ShowRow(found++, user, type);
  }
  DebugClass::DebugErrorMessage("FindUser: ", wanted, ",", found, " , ", UserList.size());
  FriendsScreens::HideRows(UserList, found);
  NoRecordFound->SetActive(found == 0);
}
