#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/eventdata/tuning/CarRaceEventRewardDataSO.h"

// The player's two scores are levels; a bot's count from 0.
struct CarRaceUser : IBotData {
  static constexpr int kLevelsToFinish = 15;
  static constexpr int kPaidPlaces = 3;

  static void Describe(Description<CarRaceUser>& type);

  int Progress() const { return std::min(Gain(), kLevelsToFinish); }
  bool IsAtFinish() const { return Gain() >= kLevelsToFinish; }
  // A car that has not moved has none.
  bool HasMedal() const { return Rank >= 1 && Rank <= kPaidPlaces && Gain() > 0; }

  // When he was first seen at the finish, in ticks.
  int64_t FinishedDate = 0;
};

struct ByFinish {
  bool operator()(const CarRaceUser& a, const CarRaceUser& b) const;
};

struct CarRaceUsersClass : ContestGroup<CarRaceUser, ByFinish> {
  static void Describe(Description<CarRaceUsersClass>& type);

  // Seconds for a level: that of the bots, about, and the player's from which it was drawn.
  int PlayTimeAtStartTime = 0;
  int BaseTime = 0;
};

// The car race: the first three of five to win 15 levels are paid. One lives as long as the process.
// Field: carRace_Scriptable.
class CarRaceController final : public Component {
 public:
  static constexpr int BotCount = 4;
  static constexpr char LastWinClaimDateKey[] = "LastWinClaimDate_CarRace";
  static inline Ref<CarRaceController> instance;

  static void Describe(Description<CarRaceController>& type);
  static bool IsAlreadyOpened();
  // Who has claimed a place today meets faster bots.
  static bool IsWinToday();
  // Reports.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  // The levels that a bot has won by then.
  static int GetBotScore(double TotalSpendTime, int LevelTime);

  // Loads the stored race, and says whether it is whole and this player's.
  bool LoadData();
  // Makes a new race unless there is one, of whatever period.
  void ActivateCarRace(bool CanCreateNewData);
  // Call this when the player answers the invitation. If the stored race is finished and has nothing to claim, a new
  // one replaces it. Otherwise the player would see old results instead of the race that was promised.
  void AnswerInvitation(bool canCreateRace);
  // The stored race has come from another device.
  void GoOnFromHere();
  void SaveDataKey() const;
  // Drops a race that is over, or of an earlier period, unless a reward waits.
  void CheckForClearData();
  void ClearDataKey();
  // Loads the race, brings every car and place up to date, and stores them.
  void UpdateCarRaceUsers();

  // From 0; -1 for a stranger.
  int GetRank(std::string_view userId) const;
  int GetFinishedUsersCount() const;
  bool IsEventFinished() const { return GetFinishedUsersCount() >= CarRaceUser::kPaidPlaces; }
  // The race is that of the running period, or there is none.
  bool IsTodaysData() const;
  // The player has a place to claim.
  bool CheckIsClaimedReward();
  // The prize that waits, if there is one, for the reset that pays it.
  std::vector<ItemAmountPair> TakePrize();
  // By the place, from 1, with the served rewards if there are some; none for an unpaid one.
  const CarRaceRankData* RewardOf(int place);
  // Pays the player's place if that is due and the clock is trusted.
  void OnClaimClick(Callback<> AfterRewardClaimAction);

  void OnCreated() override;

  std::optional<CarRaceUsersClass> carRaceUsersClass;

 private:
  void GenerateNewData();
  void RestartFormerRivals();
  // So many levels are no part of the race.
  void MoveStart(int levels);
  // Nor of those that were left for it by a wrong clock.
  static void MoveStartOfLeft(int levels);
  static bool IsOfClockAhead(DateTime arrival);
  // Who has reached the line only by a clock that was ahead drives on.
  void SendBackEarlyArrivals();
  void UpdateBotScore();
  void UpdateRanks();
  bool HasClaimAvailable(std::string_view userId);
  void Pay(Callback<> afterShow);
  void OnClaimed();
  void SetABTestingData();

  CarRaceRewardData carRace_Scriptable;
  bool IsABTestingDataLoaded = false;
};
