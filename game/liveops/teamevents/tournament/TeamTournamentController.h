#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/teamevents/tournament/TeamTournamentUsersClass.h"

// The team tournament. Each won level is a point for the team. After the event's end, the first teams win a prize that
// their members share, and the best members win another one. Lives as long as the process.
class TeamTournamentController final : public Component {
 public:
  static constexpr int MinScoreToGetReward = 10;
  static constexpr int RequiredMembers = 10;

  static inline Ref<TeamTournamentController> instance;
  static void Describe(Description<TeamTournamentController>& type);

  // These two report to the analytics. `rank` is the team's rank, counted from 0.
  static void StartEvent();
  static void EventComplete(bool IsClaimAvailable, int rank, std::optional<ItemAmountPair> rewards);
  // Returns the ids of the rival teams: the first ten teams that are large enough, without the player's own.
  static std::vector<std::string> GetRequiredTeam();
  // Loads all members of the rival teams, because a team's score is the sum of its members' points. The usual load
  // brings only the best players and the team mates. Resolves with false if not all of them could be read.
  static Promise<bool> LoadMembersOfRivals();

  // Loads the stored record. Returns false if there is none for this player in this team.
  bool HasDataKey();
  // Begins a record if the player has a team and no record, not even one of an earlier round. Then updates the record.
  // Load players and teams before.
  void ActivateTeamTournament();
  void UpdatedMembersAndTeams();
  // Updates the stored record when the players have been loaded.
  void DataLoaded(bool isLoaded);
  // Loads the record, and updates the points of the player's team. Returns false if there is no record.
  bool UpdateOwnTeam();
  void SaveDataKey() const;
  void ClearDataKey();

  // These two return a member's rank in the player's team, and a team's rank. Ranks count from 0. For players and teams
  // that aren't in the record, the result is -1.
  int GetRank(std::string_view userId) const;
  int GetTeamRank(std::string_view teamId) const;
  // True if the record is of the running round, or if there is none.
  bool IsNewRecord() const;

  // True if the team's rank brings a prize, the player has at least `leastPoints`, and the prize isn't claimed yet.
  // Also true while the tournament still runs.
  bool HasPrizePlace(std::string_view userId, int leastPoints) const;
  bool HasClaimAvailable(std::string_view userId) const;
  // Loads the record, and returns true if the player has a prize to claim.
  bool HasNewsFeedClaim();
  bool HasPoints() { return Load() && teamTournamentUsersClass->HasPointsOfCurrentPeriod(); }
  // Returns the prizes that the player has reached but not claimed, and marks them as claimed. EventReset pays them.
  // Works also for a team that the player has left.
  std::vector<ItemAmountPair> TakeDue();
  void ReportClaim() const;
  // Returns the player's share of the team's prize, and the prize for the player's own rank.
  std::vector<ItemAmountPair> Rewards() const;
  void OnClaimed();

  // These two return the prize for a team's or a member's rank, or null. `rank` counts from 0.
  const GenericRewardHolder* TeamRewardOf(int rank) const;
  const GenericRewardHolder* UserRewardOf(int rank) const;
  // Replaces the members' prizes by those of the content server, once these are loaded.
  void SetABTestingData();
  // Only in development builds. Adds `addScoreForUser` points to the loaded player `userId`.
  void Tst_AddScore();

  void OnCreated() override;

  std::optional<TeamTournamentUsersClass> teamTournamentUsersClass;
  // For developers. Treats the record as finished.
  bool IsTestFinished = false;
  int addScoreForUser = 0;
  std::string userId;

 private:
  bool Load();

  std::vector<GenericRewardHolder> TeamRewardsData;
  std::vector<GenericRewardHolder> UsersRewardData;
  bool IsABTestingDataLoaded = false;
};
