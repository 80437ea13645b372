#pragma once

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/teamevents/TeamEventGroup.h"

using TeamTreasureUser = TeamEventUser;

// The stored record of one team treasure.
struct TeamTreasureUsersClass : TeamEventGroup {
  static void Describe(Description<TeamTreasureUsersClass>& type);

  static constexpr bool kPaysWhileItRuns = true;

  TeamTreasureUsersClass() : TeamEventGroup(TeamPoints::Treasure) {}

  std::vector<TeamTreasureUser> GetSortedParticipantDatas() const { return Sorted(); }

  // For each chest, whether the player has opened it.
  std::vector<bool> claims;
  // The `GoalScore` of the highest chest that the team has reached. While the event runs, the chest stays reached if a
  // member leaves and the team loses this member's points.
  int ReachedGoal = 0;
};

struct TeamTreasureChest {
  static void Describe(Description<TeamTreasureChest>& type);

  int GoalScore = 0;
  GenericRewardHolder ContainsRewards;
};

// The team treasure. Each won level is a point for the team, and the team's points open three chests. After the event's
// end, the members get the chests that are left, and the best ones win another prize. Lives as long as the process.
class TeamTreasureController final : public Component {
 public:
  static constexpr int memberRequirement = 10;
  static constexpr char kTooSmall[] = "Your team must have at least {0} members to participate in the Team Treasure!";
  static constexpr char EventStartKey[] = "TeamTreasureStartKey";
  static constexpr char EventCompleteKey[] = "TeamTreasureCompleteKey";

  static inline Ref<TeamTreasureController> Instance;
  static void Describe(Description<TeamTreasureController>& type);

  // These two report the event's start and end to the analytics, each at most once a week.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  // These two report a paid chest and a paid prize for the rank. `chestIndex` and `UserRank` count from 0.
  static void CollectTargetEvent(int chestIndex, const EventReport::Rewards& rewards);
  static void EventCompleteUserRank(int UserRank, const ItemAmountPair& rewards);

  // Loads the stored record. Returns false if there is none for this player in this team.
  bool HasDataKey();
  // Begins a record if the player has a team and no record, not even one of an earlier round. Then updates the record.
  // Load players and teams before.
  void ActivateTeamTreasure();
  void UpdatedMembers();
  void SaveDataKey() const;
  void ClearDataKey();

  // Returns the team's points, but never more than the last chest needs.
  int GetTeamScore() const;
  // Returns the member's rank, counted from 0, or -1 for players who aren't in the record.
  int GetRank(std::string_view userId) const;
  // True if the record is of the running round, or if there is none.
  bool IsNewRecord() const { return !teamTreasureUsersClass || teamTreasureUsersClass->IsRunning(); }

  // Returns true if the player has enough points to open chests while the event runs.
  bool CanUserClaimReward(std::string_view userId) const;
  // Returns true if the team has reached a chest that the player hasn't opened. The player needs at least
  // `minRequiredLevelForGettingReward` points for this, but CanUserClaimReward wants one more.
  bool HasClaimAvailable(std::string_view userId) const;
  // Loads the record, and calls HasClaimAvailable for the player.
  bool HasNewsFeedClaim() { return HasDataKey() && HasClaimAvailable(teamTreasureUsersClass->CurrentUserID); }
  bool IsClaimed(int chest) const;
  // Returns the chests that the player can open now, counted from 0.
  std::vector<int> WaitingChests() const;
  // Returns the prize for a rank, counted from 0. After the event's end, the number of prizes is limited: there are as
  // many as items in the chests that the team has reached.
  std::optional<ItemAmountPair> PrizeOfRank(int rank) const;
  // Returns the prize for the player's own rank, after the event's end, if it hasn't been paid yet.
  std::optional<ItemAmountPair> WaitingRankReward() const;
  // Loads the record. Returns true if the player can open a chest or has a prize for the rank.
  bool CanCollectReward();
  bool HasPoints() { return HasDataKey() && teamTreasureUsersClass->HasPointsOfCurrentPeriod(); }
  void OnClaimed(int claimNo);
  // The number of the prize for the player's rank, for NoteGiven and IsGiven. The chests have the numbers from 1 on.
  static constexpr int kPrizeOfPlace = 0;
  void NoteGiven(int number, const std::vector<ItemAmountPair>& rewards) const;
  // True if any of the player's devices has paid the prize with that number.
  bool IsGiven(int number) const;
  // Returns the prizes that the player has reached but not claimed, and marks them as claimed. EventReset pays them.
  // The prizes may be those of a team that the player has left. The chests then stay open in the next team, and aren't
  // paid again.
  std::vector<ItemAmountPair> TakeDue();

  // Replaces the chests and prizes by those of the content server, once these are loaded.
  void SetABTestingData();

  void OnCreated() override;

  std::optional<TeamTreasureUsersClass> teamTreasureUsersClass;
  std::vector<TeamTreasureChest> chests;
  // The prizes for the best members, one item for each rank.
  GenericRewardHolder m_rewardData;
  // In points, not levels.
  int minRequiredLevelForGettingReward = 10;

 private:
  void MatchRecord();
  std::vector<bool> OpenedChests() const;
  std::vector<int> ReachedShutChests() const;

  bool IsABTestingDataLoaded = false;
};
