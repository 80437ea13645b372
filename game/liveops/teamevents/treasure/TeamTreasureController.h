#pragma once

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/teamevents/TeamEventGroup.h"

using TeamTreasureUser = TeamEventUser;

// The player's treasure hunt of one period.
struct TeamTreasureUsersClass : TeamEventGroup {
  static void Describe(Description<TeamTreasureUsersClass>& type);

  static constexpr bool kPaysWhileItRuns = true;

  TeamTreasureUsersClass() : TeamEventGroup(TeamPoints::Treasure) {}

  std::vector<TeamTreasureUser> GetSortedParticipantDatas() const { return Sorted(); }

  // For each chest: he has opened it.
  std::vector<bool> claims;
  // The highest goal that the team has reached. While it runs it stays reached when a mate leaves with his points.
  int ReachedGoal = 0;
};

struct TeamTreasureChest {
  static void Describe(Description<TeamTreasureChest>& type);

  int GoalScore = 0;
  GenericRewardHolder ContainsRewards;
};

// The team treasure: a point for each won level, and the team's sum opens three chests. After its end the reached ones
// are handed out, with a prize for each of the best members. One lives as long as the process.
// Fields: chests, m_rewardData, minRequiredLevelForGettingReward.
class TeamTreasureController final : public Component {
 public:
  static constexpr int memberRequirement = 10;
  static constexpr char kTooSmall[] = "Your team must have at least {0} members to participate in the Team Treasure!";
  static constexpr char EventStartKey[] = "TeamTreasureStartKey";
  static constexpr char EventCompleteKey[] = "TeamTreasureCompleteKey";

  static inline Ref<TeamTreasureController> Instance;
  static void Describe(Description<TeamTreasureController>& type);

  // Reports: of a start and of an end at most one a week.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  // Chests and ranks count from 0.
  static void CollectTargetEvent(int chestIndex, const EventReport::Rewards& rewards);
  static void EventCompleteUserRank(int UserRank, const ItemAmountPair& rewards);

  // Loads the stored record, and says whether it is this player's in this team.
  bool HasDataKey();
  // Makes a record unless he has one, of whatever period, or no team, and brings it up to date. Needs players and teams
  // loaded.
  void ActivateTeamTreasure();
  void UpdatedMembers();
  void SaveDataKey() const;
  void ClearDataKey();

  // No more than the last chest's goal.
  int GetTeamScore() const;
  // From 0; -1 for a stranger, and without a record.
  int GetRank(std::string_view userId) const;
  // The record is that of the running period, or there is none.
  bool IsNewRecord() const { return !teamTreasureUsersClass || teamTreasureUsersClass->IsRunning(); }

  // The player has gathered enough to open chests while the event runs.
  bool CanUserClaimReward(std::string_view userId) const;
  // Looser: the threshold itself will do. The team has reached a chest that is not opened.
  bool HasClaimAvailable(std::string_view userId) const;
  // Whether the player has a chest to open, by the stored record.
  bool HasNewsFeedClaim() { return HasDataKey() && HasClaimAvailable(teamTreasureUsersClass->CurrentUserID); }
  bool IsClaimed(int chest) const;
  // The chests that the team has reached, and that the player may have but has not opened.
  std::vector<int> WaitingChests() const;
  // Of the player's place, after the end. There is one for no more places than the reached chests held items.
  std::optional<ItemAmountPair> WaitingRankReward() const;
  // By the stored record, one of these two waits.
  bool CanCollectReward();
  bool HasPoints() { return HasDataKey() && teamTreasureUsersClass->HasPointsOfCurrentPeriod(); }
  void OnClaimed(int claimNo);
  // The number of the prize for the player's place; those from 1 on are chests.
  static constexpr int kPrizeOfPlace = 0;
  void NoteGiven(int number, const std::vector<ItemAmountPair>& rewards) const;
  // By any device of his.
  bool IsGiven(int number) const;
  // What waits for him, also in a team that he has left, for the reset that pays it. The chests stay open for him in
  // whatever team he plays on.
  std::vector<ItemAmountPair> TakeDue();

  // Takes the served goals and rewards, once there are some.
  void SetABTestingData();

  void OnCreated() override;

  std::optional<TeamTreasureUsersClass> teamTreasureUsersClass;
  std::vector<TeamTreasureChest> chests;
  // One item for each of the first places.
  GenericRewardHolder m_rewardData;
  // In points.
  int minRequiredLevelForGettingReward = 10;

 private:
  void MatchRecord();
  std::vector<bool> OpenedChests() const;
  std::vector<int> ReachedShutChests() const;

  bool IsABTestingDataLoaded = false;
};
