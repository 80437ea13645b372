/*
 * Runs the popup that lists friend requests and suggestions and searches for players by name or
 * id. Events of the friends' data call UpdateUsers, which rebuilds the usual list, or redraws the
 * search results if `found` holds any. A search fills `found` in two stages, first from the
 * players known to the game and then from the server, and shows it after each. The rows and the
 * running search belong to PlayerListPopup, and both lists share the same rows.
 */
#include "game/social/friends/requests/FriendsRequestPopupController.h"

#include "engine/ui/InputField.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/shell/localisation/TextSearch.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/panels/InviteFBPanel.h"

REGISTER(FriendsRequestPopupController);

namespace {

constexpr int kRowsWithSuggestions = 20;

// Only digits count, so "42" is treated as an id, while "-42", "4 2" and an empty text are treated
// as names.
bool ReadsAsNumber(std::string_view text) {
  return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}

}  // namespace

void FriendsRequestPopupController::Describe(Description<FriendsRequestPopupController>& type) {
  type.Base<PlayerListPopup>().Call("OnButtonClick_Search", &FriendsRequestPopupController::OnButtonClick_Search);
}

void FriendsRequestPopupController::ShowOn(::PopupManager& popups) {
  popups.Show<FriendsRequestPopupController>({.IsForReserve = true});
}

void FriendsRequestPopupController::OnStart() {
  using Self = FriendsRequestPopupController;
  GameDelegates::onUpdateLeaderBoardUsers.Add(this, &Self::Reload);
  GameDelegates::onUpdateLogInStatus.Add(this, &Self::ClearDataIfLogOutFB);
  GameFriendsManager::onGameFriendsDataChanged.Add(this, &Self::UpdateUsers);
  GameFriendsManager::onGameFriendshipDataChanged.Add(this, &Self::UpdateUsers);
  GameFriendsManager::onPlayersLoaded.Add(this, &Self::UpdateUsers);
  // The handlers are added first, so that they catch the events of the load started here. If a
  // load is already running, no second one is started, and its events update the popup.
  if (!GameFriendsManager::Instance->isInitializing) Reload();
}

void FriendsRequestPopupController::OnClose() {
  PlayerListPopup::OnClose();
  // Without this, UpdateUsers would go on showing the old search results instead of the usual
  // list.
  found.clear();
  if (InviteFBPanel::instance) InviteFBPanel::instance->PlayMatesTabClick();
}

void FriendsRequestPopupController::Reload() {
  if (!GameFriendsManager::Instance->isInitialized)
    GameFriendsManager::Instance->InitializeGameFriendsManagerData(false);
}

void FriendsRequestPopupController::ClearDataIfLogOutFB() {
  if (!MyLoginManager::IsLoggedInWithFacebook()) GameFriendsManager::Instance->ClearManagerData();
}

std::vector<std::string> FriendsRequestPopupController::GetCurrentExistedAskToAddUsers() {
  std::vector<std::string> ids;
  for (const GameFriendRequest& request : GameFriendsManager::Instance->userGameFriendsData.gameFriendRequests) {
    const std::string& id = request.sentFromUser;
    // Skips the player's own id, repeated senders and players without a loaded record. Requests
    // from A, B and A again give A, B. Callers can therefore look up each returned id and get a
    // record.
    if (id != GameFriendsManager::UserID() && std::ranges::count(ids, id) == 0 && AllUsers::GetUserDetail(id))
      ids.push_back(id);
  }
  return ids;
}

FriendRequestType FriendsRequestPopupController::GetFriendRequestType(const std::string& id) {
  const GameFriendsManager& friends = *GameFriendsManager::Instance;
  if (id == GameFriendsManager::UserID()) return FriendRequestType::Add;
  // A request the player has sent takes precedence over one received from the same person.
  if (friends.IsAlreadyRequestSent(id)) return FriendRequestType::RequestSent;
  return friends.IsUserRequested(id) ? FriendRequestType::AskToAdd : FriendRequestType::Add;
}

bool FriendsRequestPopupController::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  return !ReadsAsNumber(fullName) && IsFoundIn(fullName, substr);
}

void FriendsRequestPopupController::SetRequestType(const std::string& userId, FriendRequestType requestType) {
  const auto entry = std::ranges::find(RequestAllusersIds, userId, &RequestUser::ID);
  if (entry != RequestAllusersIds.end()) entry->requestType = requestType;
}

void FriendsRequestPopupController::UpdateUsers() {
  if (IsClosing() || !APIHandler::IsLoadedUsersAndTeams()) return;
  // Results of a search are redrawn with their new states and not replaced, so an event doesn't
  // throw the player out of the search.
  if (!found.empty()) return ShowFound();
  std::vector<std::string> ids = GetCurrentExistedAskToAddUsers();
  // The ids come oldest first, and the popup shows the newest request at the top.
  std::ranges::reverse(ids);
  // Keep the players who are already suggested. Otherwise the list would change with every press of a button.
  for (const auto& [id, type] : RequestAllusersIds) {
    // Only suggestions are carried over. Requests that still wait are already in `ids`, and
    // answered ones should drop out.
    const bool wasSuggested = type == FriendRequestType::Add || type == FriendRequestType::RequestSent;
    if (wasSuggested && std::ssize(ids) < kRowsWithSuggestions && std::ranges::count(ids, id) == 0 &&
        !GameFriendsManager::Instance->IsUserFriend(id))
      ids.push_back(id);
  }
  // Requests aren't limited, only suggestions are. With 3 requests and 10 players kept, there is
  // room for 7 more. With 25 requests the room is -5 and nobody is added, which is why the size is
  // converted to a signed number first.
  if (const int room = kRowsWithSuggestions - int(ids.size()); room > 0) {
    const auto suggested = HelperFunctions::GetNearerUsers(CurrentUser::User()->ReachLevel, room, ids);
    ids.insert(ids.end(), suggested->begin(), suggested->end());
  }
  std::vector<RequestUser> entries;
  for (const std::string& id : ids) entries.push_back({id, GetFriendRequestType(id)});
  // Ends a search that is still waiting for the server. Otherwise its answer would later replace
  // the list filled here.
  search.Stop();
  Fill(std::move(entries));
}

void FriendsRequestPopupController::ResetUsers() {
  found.clear();
  // Changes only the states, not who is listed or in what order. A new friend therefore keeps
  // their place here as Accept, whereas UpdateUsers would leave them out.
  for (auto& [id, type] : RequestAllusersIds) {
    if (GameFriendsManager::Instance->IsUserFriend(id)) {
      type = FriendRequestType::Accept;
    } else if (GameFriendsManager::Instance->IsAlreadyRequestSent(id)) {
      type = FriendRequestType::RequestSent;
    }
  }
  Fill(RequestAllusersIds);
}

void FriendsRequestPopupController::OnButtonClick_Search() { FindClick(inputField->GetText()); }

void FriendsRequestPopupController::FindClick(const std::string& findname) {
  const std::string wanted(Strings::Trim(findname));
  if (AcceptsSearch()) search = Run(Find(wanted));
}

// Takes the text by value, because the routine outlives the call that started it. A reference to
// the caller's string would be invalid after the first wait.
Routine FriendsRequestPopupController::Find(std::string findname) {
  found.clear();
  foundFriends.clear();
  // Looks through the known players first, so that matches appear without waiting for the server.
  // Friends are left out at this stage, but the server's answer may add them.
  for (const auto& [id, user] : AllUsers::Users()) {
    if ((IsSubStringExist(id, findname) || IsSubStringExist(user->DisplayName, findname)) &&
        id != GameFriendsManager::UserID() && !GameFriendsManager::Instance->IsUserFriend(id))
      found.push_back(user);
  }
  PutFirst(findname);
  ShowFound();
  NoRecordFound->SetActive(false);
  // An exact match by id needs no question to the server.
  if (std::ranges::count(found, findname, &LBUserDetail::ID) > 0) co_return;

  std::vector<UserPtr> served;
  if (ReadsAsNumber(findname)) {
    const auto one = co_await UserManager::GetUserFromServerByID(findname);
    // The answer has several layers. An empty outer value ends the search silently, an empty inner
    // one is reported as offline, and a null user means that nobody has this id.
    if (!one) co_return;
    if (!*one) co_return CloudErrors::ShowToast(CloudResult::Offline);
    if (**one) served.push_back(**one);
  } else {
    const auto named = co_await UserManager::GetUsersFromServerByName(findname);
    if (!named) co_return;
    if (!*named) co_return CloudErrors::ShowToast(CloudResult::Offline);
    served = **named;
  }
  for (const UserPtr& user : served) {
    if (std::ranges::count(found, user->ID, &LBUserDetail::ID) > 0) continue;
    found.push_back(user);
    // Remembers who was a friend already, so that ShowFound can tell them from people who become
    // friends while the results are shown.
    if (GameFriendsManager::Instance->IsUserFriend(user->ID)) foundFriends.insert(user->ID);
  }
  // Sorted again, because the server's players were added at the end and an exact match may be
  // among them.
  PutFirst(findname);
  ShowFound();
  if (!found.empty()) co_return;
  ToastMessageController::Show("Try Entering User ID Or Exact User Name");
  NoRecordFound->SetActive(true);
}

// Moves the best matches to the front: the player with this id, then players with exactly this name. The list has few
// rows, and many names may contain the text.
void FriendsRequestPopupController::PutFirst(std::string_view wanted) {
  // Two texts that contain each other are the same by the rules of IsFoundIn. For "Ann", the list
  // Annie, Ann, Annabel becomes Ann, Annie, Annabel, since a stable partition keeps the order of
  // the rest.
  std::ranges::stable_partition(found, [&](const UserPtr& user) {
    return IsFoundIn(user->DisplayName, wanted) && IsFoundIn(wanted, user->DisplayName);
  });
  // Runs last so that a match by id ends up ahead of the matches by name.
  std::ranges::stable_partition(found, [&](const UserPtr& user) { return user->ID == wanted; });
}

void FriendsRequestPopupController::ShowFound() {
  // If the game knows only few players, it suggests nobody, and UserList is still empty.
  const size_t shown = std::min(found.size(), std::max<size_t>(UserList.size(), kRowsWithSuggestions));
  for (size_t i = 0; i < shown; ++i) {
    const std::string& id = found[i]->ID;
    const bool isNewFriend = GameFriendsManager::Instance->IsUserFriend(id) && !foundFriends.contains(id);
    ShowRow(i, found[i], isNewFriend ? FriendRequestType::Accept : GetFriendRequestType(id));
  }
  // Hides rows left over from a longer list, which would otherwise still show players who don't
  // match.
  FriendsScreens::HideRows(UserList, shown);
}
