/*
 * Fills either a ranking of teams or, if IsJoinedTeam is true, a list of teams to join. InitData
 * and OnActive both lead to FillFromLoaded, which drops loaded teams without members and then
 * rebuilds _contactList for the chosen kind of list. Rows, the search popup and the random pick
 * all read that vector. The team events change it while the list is open, and sort it after each
 * change.
 */
#include "game/social/leaderboards/RecyclableScroller_TeamDetails.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/AllTeamsListener.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/leaderboards/TopTeam_LBTeamDetail.h"
#include "game/social/teams/FindTeamPopup.h"
#include "game/social/teams/JoinTeam_LBTeamDetail.h"
#include "game/social/teams/RandomTeamFinder.h"
#include "game/social/teams/TeamManager.h"

REGISTER(RecyclableScroller_TeamDetails);

void RecyclableScroller_TeamDetails::Describe(Description<RecyclableScroller_TeamDetails>& type) {
  using Self = RecyclableScroller_TeamDetails;
  type.Base<LeaderBoardList>()
      .Inject(&Self::_PopupManager)
      .Field("IsJoinedTeam", &Self::IsJoinedTeam)
      .Call("OnSearchTeamClick", &Self::OnSearchTeamClick)
      .Call("OnRandomButtonClick", &Self::OnRandomButtonClick)
      .Call("OnFilterClick", &Self::OnFilterClick);
}

void RecyclableScroller_TeamDetails::SetCell(GameObject& cell, int index) {
  // The two kinds of list use cells with different components, so the flag must match the cells of
  // the list.
  if (IsJoinedTeam) return cell.Get<JoinTeam_LBTeamDetail>()->SetData(_contactList[index], index);
  cell.Get<TopTeam_LBTeamDetail>()->SetData(_contactList[index], index);
}

std::optional<int> RecyclableScroller_TeamDetails::SetOwnCell(GameObject& cell) {
  const TeamPtr team = OwnTeam::Find();
  // In the local list, a team from another country gets no row of its own, because a place in this
  // ranking would mean nothing for it.
  if (!team || !IsOfThisList(team->Country)) return std::nullopt;
  const auto own = std::ranges::find(_contactList, team->TeamID, &TeamDetail::TeamID);
  // A team in the third row gets 2, and a team that isn't in the list gets -1.
  const int index = own == _contactList.end() ? -1 : int(own - _contactList.begin());
  cell.Get<TopTeam_LBTeamDetail>()->SetData(team, index);
  return index;
}

void RecyclableScroller_TeamDetails::InitData() {
  constexpr float kSecondsBeforeListening = 2.3f;
  if (!isActive || isInitilized) return;
  OnDeActive(true);
  if (!TeamManager::CanReachTeams()) return;
  if (AllTeams::Teams().empty()) {
    Recount();
    // isInitilized stays false here, so a later InitData can still fill the list once teams are
    // loaded.
    return AllTeamsListener::WaitTeamListenig(kSecondsBeforeListening);
  }
  FillFromLoaded(CurrentUser::User()->ReachLevel);
  isInitilized = true;
}

void RecyclableScroller_TeamDetails::OnActive(bool isInnerCall) {
  if (isInnerCall && TeamManager::CanReachTeams()) FillFromLoaded(SPrefs::GetInt(DBKeys::Level));
}

// The level matters only for the teams to join. The rankings ignore it.
void RecyclableScroller_TeamDetails::FillFromLoaded(int playerLevel) {
  AllTeamsListener::IsNeedTeamsUpdate() = false;
  AllTeams::SortAllTeams();
  // Removes the loaded teams without members. A team's window empties TeamUserIDs when it finds no members.
  std::vector<TeamPtr> deserted;
  // The teams are collected first and removed afterwards, so that nothing is taken out of Teams()
  // while this loop runs over it.
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (team->TeamUserIDs.empty()) deserted.push_back(team);
  }
  std::ranges::for_each(deserted, AllTeams::RemoveTeam);

  _contactList.clear();
  if (IsJoinedTeam) {
    TakeJoinable(playerLevel);
  } else {
    // Must come before the local teams are chosen, so that they are chosen after the player has
    // been moved.
    if (IsLocal) MovePlayerToCurrentCountry();
    for (const std::string& id : IsLocal ? AllTeams::GetTopLocalTeam() : AllTeams::GetTopGlobalTeam())
      _contactList.push_back(AllTeams::GetTeamDetail(id));
  }
  Recount();
}

void RecyclableScroller_TeamDetails::TakeJoinable(int playerLevel) {
  for (const auto& [id, team] : AllTeams::Teams()) {
    // A player at level 30 may join a team that requires 30, but not one that requires 31. A team
    // whose member count has reached the maximum is left out.
    if (playerLevel >= team->RequiredLevel && team->Member < APIHandler::MaxPlayersCountForTeam_New)
      _contactList.push_back(team);
    // The size is tested after each team. With MaxCount 100, the search stops when the list has
    // 101 rows, and the remaining teams aren't looked at.
    if (GetItemCount() > MaxCount) return;
  }
}

void RecyclableScroller_TeamDetails::OnDeActive(bool /*isInnerCall*/) {
  _contactList.clear();
  _dataLength = 0;
}

void RecyclableScroller_TeamDetails::SortList() {
  // Teams that rank equally keep their earlier order.
  std::ranges::stable_sort(_contactList, AllTeams::IsAhead);
  Recount();
}

void RecyclableScroller_TeamDetails::RegisterEvents() {
  // These methods are public and may be called more than once. The flag keeps a second call from
  // adding the handlers again, which would run each of them twice per event.
  if (std::exchange(IsRegistered, true)) return;
  LeaderBoardTeamDelegates::onAddTeam.Add(this, &RecyclableScroller_TeamDetails::AddTeam);
  LeaderBoardTeamDelegates::onUpdateTeam.Add(this, &RecyclableScroller_TeamDetails::ModifiedTeam);
  LeaderBoardTeamDelegates::onRemoveTeam.Add(this, &RecyclableScroller_TeamDetails::RemoveTeam);
}

void RecyclableScroller_TeamDetails::UnregisterEvents() {
  using namespace LeaderBoardTeamDelegates;
  if (!std::exchange(IsRegistered, false)) return;
  for (Event<const TeamPtr&>* const signal : {&onAddTeam, &onUpdateTeam, &onRemoveTeam}) signal->RemoveAll(this);
}

bool RecyclableScroller_TeamDetails::Replace(const TeamPtr& team) {
  const auto row = std::ranges::find(_contactList, team->TeamID, &TeamDetail::TeamID);
  if (row != _contactList.end()) *row = team;
  return row != _contactList.end();
}

void RecyclableScroller_TeamDetails::AddTeam(const TeamPtr& team) {
  if (CheckConditions() || GetItemCount() > MaxCount || !IsOfThisList(team->Country)) return;
  const TeamPtr stored = AllTeams::GetTeamDetail(team->TeamID);
  // Looks at the stored team, not the one from the event. A team that AllTeams doesn't know, or
  // knows without member IDs, isn't added, in line with the removal in FillFromLoaded.
  if (!stored || stored->TeamUserIDs.empty()) return;
  // A team already in the list is replaced, so that it never gets a second row here.
  if (Replace(team)) return SortList();
  _contactList.push_back(team);
  SortList();
  ShowChange();
}

void RecyclableScroller_TeamDetails::ModifiedTeam(const TeamPtr& team) {
  if (CheckConditions() || !IsOfThisList(team->Country)) return;
  Replace(team);
  SortList();
  ShowChange();
}

void RecyclableScroller_TeamDetails::RemoveTeam(const TeamPtr& team) {
  if (CheckConditions() || !IsOfThisList(team->Country)) return;
  // Compares IDs and not pointers, since the event may carry another object for the same team.
  std::erase_if(_contactList, [&](const TeamPtr& row) { return row->TeamID == team->TeamID; });
  SortList();
  ShowChange();
}

void RecyclableScroller_TeamDetails::OnSearchTeamClick() { _PopupManager->Show("SearchTeamPopup"); }

void RecyclableScroller_TeamDetails::OnRandomButtonClick() {
  // There is nothing to pick from an empty list, so JoinClick then gets nullptr.
  JoinClick(_contactList.empty() ? nullptr : Random::Pick(_contactList));
}

void RecyclableScroller_TeamDetails::OnFilterClick() {
  // The popup gets the rows as they are now, and true as the second argument when they come from a
  // ranking.
  if (FindTeamPopup* const popup = _PopupManager->Show<FindTeamPopup>()) popup->SetData(_contactList, !IsJoinedTeam);
}

void RecyclableScroller_TeamDetails::JoinClick(const TeamPtr& team) { RandomTeamFinder::JoinClick(team); }
