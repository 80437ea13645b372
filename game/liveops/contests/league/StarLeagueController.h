#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/common/EventReport.h"

struct KeyLeagueUser : IBotData {
  static void Describe(Description<KeyLeagueUser>& type);
};

struct KeyLeagueUsersClass : ContestGroup<KeyLeagueUser> {
  static void Describe(Description<KeyLeagueUsersClass>& type);
};

enum class OnlineEventState { NotActivate, Running, Win, Loss };

// The star league: the player and 14 to 18 bots get a star for each won level. When the league is over, the first five
// places win a prize. This component lives as long as the process.
class StarLeagueController final : public Component {
 public:
  static constexpr int MinUserScoreForReward = 5;
  static constexpr char EventStartKey[] = "KeyLeagueStartKey";
  static constexpr char EventCompleteKey[] = "KeyLeagueCompleteKey";

  static inline Ref<StarLeagueController> instance;
  static void Describe(Description<StarLeagueController>& type);

  // These five are for the analytics. A start and an end are reported at most once a week, a claim every time.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  static void CollectTargetEvent(int rank, const EventReport::Rewards& rewards);

  // Loads the stored group. Returns false if there is none, or if it belongs to another player.
  bool HasDataKey();
  // Joins the league, with new bots. Does nothing if the player still has a group, even one from an earlier round.
  void ActivateKeyLeague();
  void SaveDataKey() const;
  void ClearDataKey();
  // Deletes the group of a league that is over, unless it has won the player a prize. While such a group is stored, new
  // stars don't count.
  void DeleteEndedGroup();

  // Updates the stars and places of everybody in the group, and stores them. Call HasDataKey before, which loads the
  // group.
  void UpdateStarLeagueUsers();
  std::vector<KeyLeagueUser> GetSortedParticipantDatas() const;
  // Returns the user's place, counted from 0, or -1 if `userId` is not in the group. Bots are users too.
  int GetRank(std::string_view userId) const;
  // Returns the user's index in `eventGrpUsers`, or -1 if `userId` is not in the group.
  int GetIndexOfKeyLeagueUser(std::string_view userId);
  // Returns the prize for a place, counted from 1, or null if there is none for it.
  const GenericRewardHolder* RewardOf(int place) const;
  // Returns the prize for the user's present place. After the end of the league, returns null for users with fewer than
  // five stars.
  const GenericRewardHolder* RewardOf(const KeyLeagueUser& user) const;

  // True if the group belongs to the league that is running now, or if there is no group.
  bool GetIsNewRecord() const;
  // True if the user's stars and place win a prize that is not claimed yet. Also true while the league still runs.
  // HasNewsFeedClaim tells whether the player can claim the prize now.
  bool HasClaimAvailable(std::string_view userId);
  // Returns the prize that the player can claim, and marks it as claimed. Empty if there is none. EventReset calls
  // this, and pays the prize.
  std::vector<ItemAmountPair> TakePrize();
  bool HasNewsFeedClaim() { return HasClaimAvailable(GlobalVariable::GuestID) && !GetIsNewRecord(); }
  void OnClaimed();
  OnlineEventState eventState();

  // Replaces the built-in prizes by those of the content server, if these have arrived.
  void SetABTestingData();

  void OnCreated() override;

  std::optional<KeyLeagueUsersClass> keyLeagueUsersClass;

 private:
  void UpdateBotScore();

  std::vector<GenericRewardHolder> rewardData;
  bool IsABTestingDataLoaded = false;
};
