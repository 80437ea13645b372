/*
 * Fills the list of ranked players and keeps it up to date. InitData makes the first fill or, when
 * no players are loaded yet, covers the list and starts loading; OnActive fills it again on an
 * inner call. Both use FillFromLoaded, which puts a sorted selection from AllUsers into
 * _contactList, and rows are drawn from that vector by index. While the list is open, the event
 * handlers change the same vector, then sort and recount it.
 */
#include "game/social/leaderboards/RecyclableScroller_LBUserDetails.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/leaderboards/TopPlayers_LBUserDetail.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamViews.h"

REGISTER(RecyclableScroller_LBUserDetails);

void RecyclableScroller_LBUserDetails::Describe(Description<RecyclableScroller_LBUserDetails>& type) {
  type.Base<LeaderBoardList>()
      .Field("Loading", &RecyclableScroller_LBUserDetails::Loading)
      .Field("Blocker", &RecyclableScroller_LBUserDetails::Blocker);
}

void RecyclableScroller_LBUserDetails::SetCell(GameObject& cell, int index) {
  // The index both picks the player and gives the place, so _contactList must already be in order.
  // It isn't checked against the size.
  cell.Get<TopPlayers_LBUserDetail>()->SetData(_contactList[index], index, SelectPopup::LeaderBoardCommonPopup);
}

std::optional<int> RecyclableScroller_LBUserDetails::SetOwnCell(GameObject& cell) {
  // Both tests come before the first use of CurrentUser::User(), whose ID is read on the next
  // line.
  if (!MyLoginManager::IsLoggedIn() || !CurrentUser::IsCurrentUserLoaded()) return std::nullopt;
  const auto own = std::ranges::find(_contactList, CurrentUser::User()->ID, &LBUserDetail::ID);
  // A player in the fourth row gets 3. A player who isn't among the rows gets -1, which the rank
  // block shows as "100+".
  const int index = own == _contactList.end() ? -1 : int(own - _contactList.begin());
  cell.Get<TopPlayers_LBUserDetail>()->SetData(CurrentUser::User(), index, SelectPopup::LeaderBoardCommonPopup);
  return index;
}

void RecyclableScroller_LBUserDetails::InitData() {
  // isInitilized becomes true only after a fill, so a call that ended early, offline or while
  // loading, can be repeated.
  if (!isActive || isInitilized) return;
  OnDeActive(true);
  if (!TeamManager::CanReachTeams()) return;
  // On a new server there are no players, even after loading. So it isn't enough to check that the list is empty.
  if (AllUsers::Users().empty() && !AllUsers::isUsersLoaded()) {
    Loading->SetActive(true);
    BlockerOn();
    return APIHandler::THIS->LoadUsersAndTeamsIfNotLoaded_Call();
  }
  FillFromLoaded();
  LoadingOffSoon();
  isInitilized = true;
}

void RecyclableScroller_LBUserDetails::OnActive(bool isInnerCall) {
  if (!isInnerCall || !TeamManager::CanReachTeams()) return;
  if (IsLocal) MovePlayerToCurrentCountry();
  FillFromLoaded();
  // The flag is a reference into AllUsers. It is cleared here because the fill has just sorted the
  // loaded players.
  AllUsers::IsUsersNeedToRearrange() = false;
}

void RecyclableScroller_LBUserDetails::FillFromLoaded() {
  // Sorts even if IsUsersNeedToRearrange is false. Team members and friends are loaded one by one, and added at the end
  // of the loaded players.
  AllUsers::SortList();
  _contactList = IsLocal ? AllUsers::GetLocalUsersList() : AllUsers::GetGlobalUsersList();
  Recount();
}

void RecyclableScroller_LBUserDetails::OnDeActive(bool /*isInnerCall*/) {
  _contactList.clear();
  _dataLength = 0;
}

void RecyclableScroller_LBUserDetails::SortList() {
  // A stable sort keeps players of equal rank in their earlier order, so a change to one player
  // doesn't shuffle the others.
  std::ranges::stable_sort(_contactList, AllUsers::IsAhead);
  Recount();
}

void RecyclableScroller_LBUserDetails::RegisterEvents() {
  LeaderBoardUserDelegates::onAddUser.Add(this, &RecyclableScroller_LBUserDetails::AddUser);
  LeaderBoardUserDelegates::onUpdateUser.Add(this, &RecyclableScroller_LBUserDetails::ModifiedUser);
  LeaderBoardUserDelegates::onRemoveUser.Add(this, &RecyclableScroller_LBUserDetails::RemoveUser);
}

void RecyclableScroller_LBUserDetails::UnregisterEvents() {
  using namespace LeaderBoardUserDelegates;
  // One loop is enough because the three events have the same type. An event added to
  // RegisterEvents must be added here too.
  for (Event<const UserPtr&>* const signal : {&onAddUser, &onUpdateUser, &onRemoveUser}) signal->RemoveAll(this);
}

// Finds the row by ID, as the event may bring another object for the same player. The row keeps
// its position, so callers must sort afterwards.
bool RecyclableScroller_LBUserDetails::Replace(const UserPtr& user) {
  const auto row = std::ranges::find(_contactList, user->ID, &LBUserDetail::ID);
  if (row != _contactList.end()) *row = user;
  return row != _contactList.end();
}

void RecyclableScroller_LBUserDetails::AddUser(const UserPtr& user) {
  // With MaxCount 49, a list of 49 rows still takes a player and grows to 50. At 50 rows the event
  // is ignored.
  if (CheckConditions() || GetItemCount() > MaxCount || !IsOfThisList(user->Country)) return;
  if (Replace(user)) return SortList();
  _contactList.push_back(user);
  SortList();
  ShowChange();
}

void RecyclableScroller_LBUserDetails::ModifiedUser(const UserPtr& user) {
  if (CheckConditions()) return;
  LoadingOffSoon();
  if (IsOfThisList(user->Country)) Replace(user);
  SortList();
  ShowChange();
}

void RecyclableScroller_LBUserDetails::RemoveUser(const UserPtr& user) {
  if (CheckConditions()) return;
  // Comes before the country test, so a removal in any country also uncovers the list.
  LoadingOffSoon();
  if (!IsOfThisList(user->Country)) return;
  std::erase_if(_contactList, [&](const UserPtr& row) { return row->ID == user->ID; });
  SortList();
  ShowChange();
}

void RecyclableScroller_LBUserDetails::LoadingOffSoon() {
  constexpr float kSecondsOfLoading = 0.5f;
  Tween::After(this, kSecondsOfLoading, &RecyclableScroller_LBUserDetails::LoadingOff);
}

void RecyclableScroller_LBUserDetails::LoadingOff() {
  Loading->SetActive(false);
  BlockerOff();
}

void RecyclableScroller_LBUserDetails::BlockerOn() { TeamViews::SetShown(Blocker, true); }

void RecyclableScroller_LBUserDetails::BlockerOff() { TeamViews::SetShown(Blocker, false); }
