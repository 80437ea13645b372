#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/teamevents/tournament/TeamTournamentUsersClass.h"

// The team tournament: a point for each won level, summed by teams. After its end the members of the first teams share
// their prize, and the best of them get one of their own. One lives as long as the process.
// Fields: TeamRewardsData, UsersRewardData, addScoreForUser, userId. Operation: Tst_AddScore.
class TeamTournamentController final : public Component {
 public:
  static constexpr int MinScoreToGetReward = 10;
  static constexpr int RequiredMembers = 10;

  static inline Ref<TeamTournamentController> instance;
  static void Describe(Description<TeamTournamentController>& type);

  // Reports. `rank` counts from 0.
  static void StartEvent();
  static void EventComplete(bool IsClaimAvailable, int rank, std::optional<ItemAmountPair> rewards);
  // The rivals: the first ten other teams that are large enough.
  static std::vector<std::string> GetRequiredTeam();
  // The usual load brings only the best players and the team mates; a rival's score is the sum of all its members.
  static Promise<> LoadMembersOfRivals();

  // Loads the stored record, and says whether it is this player's in this team; any other is deleted.
  bool HasDataKey();
  // Makes a record unless he has one, of whatever period, or no team, and brings it up to date. Needs players and teams
  // loaded.
  void ActivateTeamTournament();
  void UpdatedMembersAndTeams();
  // Brings the stored record up to date, once the players are loaded.
  void DataLoaded(bool isLoaded);
  // Loads the record, and takes in what his own team has gathered. False without one.
  bool UpdateOwnTeam();
  void SaveDataKey() const;
  void ClearDataKey();

  // From 0; -1 for a stranger, and without a record.
  int GetRank(std::string_view userId) const;
  int GetTeamRank(std::string_view teamId) const;
  // The record is that of the running period, or there is none.
  bool IsNewRecord() const;

  // The player has so many points, his team's place has a prize, and he has not claimed it; also while the tournament
  // runs.
  bool HasPrizePlace(std::string_view userId, int leastPoints) const;
  bool HasClaimAvailable(std::string_view userId) const;
  // Whether the player has a prize to claim, by the stored record.
  bool HasNewsFeedClaim();
  bool HasPoints() { return Load() && teamTournamentUsersClass->HasPointsOfCurrentPeriod(); }
  // What waits for him, also of a team that he has left, for the reset that pays it.
  std::vector<ItemAmountPair> TakeDue();
  void ReportClaim() const;
  // The player's share of the team's prize, then the prize of his own place.
  std::vector<ItemAmountPair> Rewards() const;
  void OnClaimed();

  // By the place, from 0; none beyond the last that has one.
  const GenericRewardHolder* TeamRewardOf(int rank) const;
  const GenericRewardHolder* UserRewardOf(int rank) const;
  // Takes the served rewards of the members, once there are some.
  void SetABTestingData();
  // In development builds: gives addScoreForUser to the loaded player userId.
  void Tst_AddScore();

  void OnCreated() override;

  std::optional<TeamTournamentUsersClass> teamTournamentUsersClass;
  // A developer's: the record counts as finished.
  bool IsTestFinished = false;
  int addScoreForUser = 0;
  std::string userId;

 private:
  bool Load();

  std::vector<GenericRewardHolder> TeamRewardsData;
  std::vector<GenericRewardHolder> UsersRewardData;
  bool IsABTestingDataLoaded = false;
};
