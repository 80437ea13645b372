#include "game/liveops/teamevents/tournament/TeamTournamentUsersClass.h"

#include <climits>

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/social/teams/TeamMembership.h"

void TeamTournamentTeam::Describe(Description<TeamTournamentTeam>& type) {
  using Self = TeamTournamentTeam;
  type.Field("TeamID", &Self::TeamID)
      .Field("TeamName", &Self::TeamName)
      .Field("TeamBadge", &Self::TeamBadge)
      .Field("Member", &Self::Member)
      .Field("Leader", &Self::Leader)
      .Field("StartScore", &Self::StartScore)
      .Field("ReachScore", &Self::ReachScore)
      .Field("Rank", &Self::Rank);
}

TeamPtr TeamTournamentTeam::Record() const {
  if (const TeamPtr loaded = AllTeams::GetTeamDetail(TeamID)) return loaded;
  const auto team = std::make_shared<TeamDetail>();
  team->TeamID = TeamID;
  team->TeamName = TeamName;
  team->TeamIcon = TeamBadge;
  team->Member = Member;
  team->Leader = Leader;
  team->TrmScore = ReachScore;
  team->Country = "USA";
  return team;
}

void TeamTournamentUsersClass::Describe(Description<TeamTournamentUsersClass>& type) {
  using Self = TeamTournamentUsersClass;
  type.Field("StartDate", &Self::StartDate)
      .Field("CurrentUserID", &Self::CurrentUserID)
      .Field("TeamId", &Self::TeamId)
      .Field("IsClaimed", &Self::IsClaimed)
      .Field("eventGrpUsers", &Self::eventGrpUsers)
      .Field("eventGrpTeams", &Self::eventGrpTeams);
}

std::vector<TeamTournamentTeam> TeamTournamentUsersClass::GetSortedParticipantTeams() const {
  std::vector<TeamTournamentTeam> sorted = eventGrpTeams;
  std::ranges::stable_sort(sorted, std::greater(), &TeamTournamentTeam::Gain);
  return sorted;
}

int TeamTournamentUsersClass::GetTeamRank(std::string_view teamId) const {
  const std::vector<TeamTournamentTeam> sorted = GetSortedParticipantTeams();
  const auto found = std::ranges::find(sorted, teamId, &TeamTournamentTeam::TeamID);
  return found == sorted.end() ? -1 : int(found - sorted.begin());
}

int TeamTournamentUsersClass::GetIndexOfTeamtreasureTeam(std::string_view teamId) const {
  const auto found = std::ranges::find(eventGrpTeams, teamId, &TeamTournamentTeam::TeamID);
  return found == eventGrpTeams.end() ? -1 : int(found - eventGrpTeams.begin());
}

int TeamTournamentUsersClass::GetGlobalTeamScore(std::string_view teamId) const {
  std::vector<UserPtr> players = AllTeams::GetTeamMembers(teamId);
  std::ranges::move(FormerMembers(teamId), std::back_inserter(players));
  int64_t total = 0;
  for (const UserPtr& player : players) total += CountedScore(*player, teamId);
  return int(std::min<int64_t>(total, INT_MAX));
}

void TeamTournamentUsersClass::UpdateOwnTeam() {
  UpdateMembers();
  if (const int own = GetIndexOfTeamtreasureTeam(TeamId); own >= 0) eventGrpTeams[own].ReachScore = TotalGain();
}

void TeamTournamentUsersClass::UpdateTeams(const std::vector<std::string>& rivals) {
  std::vector<std::string> ids = rivals;
  ids.insert(ids.begin(), TeamId);
  // After the tournament's end, the list of teams stays as it is.
  if (IsRunning() || eventGrpTeams.empty()) {
    std::erase_if(eventGrpTeams, [&](const auto& row) { return std::ranges::count(ids, row.TeamID) == 0; });
    for (const std::string& id : ids) {
      if (!IsTeamExist(id) && AllTeams::GetTeamDetail(id)) eventGrpTeams.emplace_back().TeamID = id;
    }
  }
  for (TeamTournamentTeam& row : eventGrpTeams) UpdateTeam(row);
  for (TeamTournamentTeam& row : eventGrpTeams) row.Rank = GetTeamRank(row.TeamID) + 1;
}

void TeamTournamentUsersClass::UpdateTeam(TeamTournamentTeam& row) const {
  const bool isOwn = row.TeamID == TeamId;
  const TeamPtr team = AllTeams::GetTeamDetail(row.TeamID);
  // If some members aren't loaded, the team seems to have fewer members and points than it has. Don't use these
  // numbers. Otherwise the team would be too small for every event, and lose its rank.
  const auto isLoaded = [](const std::string& id) { return AllUsers::GetUserDetail(id) != nullptr; };
  const bool isWhole = team && std::ranges::all_of(TeamMembership::IdsOf(*team), isLoaded);
  const int sum = GetGlobalTeamScore(row.TeamID);
  row.Member = int(AllTeams::GetTeamMembers(row.TeamID).size());
  row.ReachScore = isOwn ? TotalGain() : isWhole ? NewScore(row.ReachScore, sum) : std::max(row.ReachScore, sum);
  if (!team) return;
  row.TeamName = team->TeamName;
  row.TeamBadge = team->TeamIcon;
  row.Leader = team->Leader;
  team->TrmScore = row.ReachScore;
  if (isWhole) team->Member = row.Member;
  if (isOwn) CurrentTeam::UpdateTeamWithGivenTeamDetails(team);
}
