#pragma once

#include "game/liveops/teamevents/TeamEventGroup.h"
#include "game/services/accounts/records/TeamDetail.h"

using TeamTournamentUser = TeamEventUser;

struct TeamTournamentTeam {
  static void Describe(Description<TeamTournamentTeam>& type);

  int Gain() const { return std::max(ReachScore - StartScore, 0); }
  // Returns the team if it is loaded. Otherwise makes one from the fields below.
  TeamPtr Record() const;

  std::string TeamID;
  std::string TeamName;
  int TeamBadge = 0;
  int Member = 0;
  std::string Leader;
  int StartScore = 0;
  int ReachScore = 0;
  // The team's rank, counted from 1.
  int Rank = 0;
};

// The stored record of one tournament: the members of the player's team, and the teams that take part.
struct TeamTournamentUsersClass : TeamEventGroup {
  static void Describe(Description<TeamTournamentUsersClass>& type);

  static constexpr bool kPaysWhileItRuns = false;

  TeamTournamentUsersClass() : TeamEventGroup(TeamPoints::Tournament) {}

  // These two return the members and the teams with the most points first. The player, and the player's team, win a
  // tie.
  std::vector<TeamTournamentUser> GetSortedParticipantUsers() const { return Sorted(); }
  std::vector<TeamTournamentTeam> GetSortedParticipantTeams() const;
  // Returns the team's rank by points, counted from 0. Returns -1 if the team takes no part.
  int GetTeamRank(std::string_view teamId) const;
  // Returns the team's index in `eventGrpTeams`, or -1 if the team takes no part.
  int GetIndexOfTeamtreasureTeam(std::string_view teamId) const;
  bool IsTeamExist(std::string_view teamId) const { return GetIndexOfTeamtreasureTeam(teamId) >= 0; }
  // Returns the sum of the points of the team's loaded members. After the event's end, players who have left the team
  // count too.
  int GetGlobalTeamScore(std::string_view teamId) const;

  // Updates the members. The team's score is then the sum of their points.
  void UpdateOwnTeam();
  // Updates the list of teams and their scores from the loaded teams and players. `rivals` has the ids of the other
  // teams.
  void UpdateTeams(const std::vector<std::string>& rivals);

  bool IsClaimed = false;
  // The player's team comes first.
  std::vector<TeamTournamentTeam> eventGrpTeams;

 private:
  void UpdateTeam(TeamTournamentTeam& row) const;
};
