#include "game/social/teams/JoinTeamScroller.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/List.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/leaderboards/LeaderBoardList.h"
#include "game/social/teams/TeamManager.h"

REGISTER(JoinTeamScroller);

void JoinTeamScroller::Describe(Description<JoinTeamScroller>& type) { type.Base<TeamRows>(); }

void JoinTeamScroller::OnCreated() {
  THIS = this;
  LeaderBoardTeamDelegates::onAddTeam.Add(this, &JoinTeamScroller::AddTeam);
  LeaderBoardTeamDelegates::onUpdateTeam.Add(this, &JoinTeamScroller::ModifiedTeam);
  LeaderBoardTeamDelegates::onRemoveTeam.Add(this, &JoinTeamScroller::RemoveTeam);
}

void JoinTeamScroller::InitData() {
  _contactList.clear();
  if (TeamManager::CanReachTeams()) {
    for (const auto& [id, team] : AllTeams::Teams()) _contactList.push_back(team);
  }
  Recount();
  Reload();
}

bool JoinTeamScroller::Takes(const TeamDetail& team) const {
  return IsRunning() && TeamManager::CanReachTeams() && CurrentUser::IsCurrentUserLoaded() &&
         CurrentUser::User()->ReachLevel >= team.RequiredLevel;
}

bool JoinTeamScroller::Replace(const TeamPtr& team) {
  const auto row = std::ranges::find(_contactList, team->TeamID, &TeamDetail::TeamID);
  if (row != _contactList.end()) *row = team;
  return row != _contactList.end();
}

void JoinTeamScroller::AddTeam(const TeamPtr& team) {
  if (!Takes(*team)) return;
  if (Replace(team)) return SortList();
  _contactList.push_back(team);
  ShowChange(false);
}

void JoinTeamScroller::ModifiedTeam(const TeamPtr& team) {
  if (!Takes(*team)) return;
  Replace(team);
  ShowChange(false);
}

void JoinTeamScroller::RemoveTeam(const TeamPtr& team) {
  if (Takes(*team))
    ShowChange(std::erase_if(_contactList, [&](const TeamPtr& row) { return row->TeamID == team->TeamID; }) > 0);
}

void JoinTeamScroller::ShowChange(bool shorter) {
  SortList();
  if (shorter || _dataLength <= LeaderBoardList::kMaxRowsReloaded) Reload(true);
}
