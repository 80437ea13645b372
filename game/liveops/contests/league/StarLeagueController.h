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

// The star league: a star for each won level, against 14 to 18 bots. After its end each of the first places has its
// reward. One lives as long as the process.
class StarLeagueController final : public Component {
 public:
  static constexpr int MinUserScoreForReward = 5;
  static constexpr char EventStartKey[] = "KeyLeagueStartKey";
  static constexpr char EventCompleteKey[] = "KeyLeagueCompleteKey";

  static inline Ref<StarLeagueController> instance;
  static void Describe(Description<StarLeagueController>& type);

  // Reports: of a start and of an end at most one a week, of a claim each.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  static void CollectTargetEvent(int rank, const EventReport::Rewards& rewards);

  // Loads the stored group, and says whether it is this player's.
  bool HasDataKey();
  // Makes a group unless he has one, of whatever period.
  void ActivateKeyLeague();
  void SaveDataKey() const;
  void ClearDataKey();
  // A league of an earlier period in which the player never scored has nothing to tell him.
  void ForgetIdleGroup();

  // Brings everybody's score and rank up to date, and stores them.
  void UpdateStarLeagueUsers();
  std::vector<KeyLeagueUser> GetSortedParticipantDatas() const;
  // From 0; -1 for a stranger.
  int GetRank(std::string_view userId) const;
  // In the stored order; -1 for a stranger.
  int GetIndexOfKeyLeagueUser(std::string_view userId);
  // By the place, from 1; none beyond the last that has one.
  const GenericRewardHolder* RewardOf(int place) const;
  // The reward of the player's place; once the league is over, none for who has too few stars.
  const GenericRewardHolder* RewardOf(const KeyLeagueUser& user) const;

  // The group is that of the running period, or there is none.
  bool GetIsNewRecord() const;
  // Whether the player's stars and place would earn a prize, also while the league still runs.
  bool HasClaimAvailable(std::string_view userId);
  // The prize that waits, if there is one, for the reset that pays it.
  std::vector<ItemAmountPair> TakePrize();
  bool HasNewsFeedClaim() { return HasClaimAvailable(GlobalVariable::GuestID) && !GetIsNewRecord(); }
  void OnClaimed();
  OnlineEventState eventState();

  // Takes the served rewards, once there are some.
  void SetABTestingData();

  void OnCreated() override;

  std::optional<KeyLeagueUsersClass> keyLeagueUsersClass;

 private:
  void UpdateBotScore();

  std::vector<GenericRewardHolder> rewardData;
  bool IsABTestingDataLoaded = false;
};
