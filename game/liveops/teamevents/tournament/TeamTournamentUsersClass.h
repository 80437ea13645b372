#pragma once

#include "game/liveops/teamevents/TeamEventGroup.h"
#include "game/services/accounts/records/TeamDetail.h"

using TeamTournamentUser = TeamEventUser;

struct TeamTournamentTeam {
  static void Describe(Description<TeamTournamentTeam>& type);

  int Gain() const { return std::max(ReachScore - StartScore, 0); }
  // The loaded record, else one made of this row.
  TeamPtr Record() const;

  std::string TeamID;
  std::string TeamName;
  int TeamBadge = 0;
  int Member = 0;
  std::string Leader;
  int StartScore = 0;
  int ReachScore = 0;
  // From 1.
  int Rank = 0;
};

// The player's tournament of one period: the members of his team, and the teams.
struct TeamTournamentUsersClass : TeamEventGroup {
  static void Describe(Description<TeamTournamentUsersClass>& type);

  static constexpr bool kPaysWhileItRuns = false;

  TeamTournamentUsersClass() : TeamEventGroup(TeamPoints::Tournament) {}

  // Equals keep their order, so the player and his team win a tie.
  std::vector<TeamTournamentUser> GetSortedParticipantUsers() const { return Sorted(); }
  std::vector<TeamTournamentTeam> GetSortedParticipantTeams() const;
  // From 0; -1 for a team that takes no part.
  int GetTeamRank(std::string_view teamId) const;
  // The team's place in the stored order, from 0; -1 for a team that takes no part.
  int GetIndexOfTeamtreasureTeam(std::string_view teamId) const;
  bool IsTeamExist(std::string_view teamId) const { return GetIndexOfTeamtreasureTeam(teamId) >= 0; }
  // Of its loaded players. Once it is over, those who have left count too.
  int GetGlobalTeamScore(std::string_view teamId) const;

  // The members, and their sum as the team's score.
  void UpdateOwnTeam();
  // Every team's row, from the loaded teams and players.
  void UpdateTeams(const std::vector<std::string>& rivals);

  bool IsClaimed = false;
  // The player's team first.
  std::vector<TeamTournamentTeam> eventGrpTeams;

 private:
  void UpdateTeam(TeamTournamentTeam& row) const;
};
