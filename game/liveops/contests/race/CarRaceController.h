#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/eventdata/tuning/CarRaceEventRewardDataSO.h"

// One of the five racers. The player's `startScore` and `ReachScore` are levels of the game, such as 42 and 45. Those
// of a bot count from 0.
struct CarRaceUser : IBotData {
  static constexpr int kLevelsToFinish = 15;
  static constexpr int kPaidPlaces = 3;

  static void Describe(Description<CarRaceUser>& type);

  int Progress() const { return std::min(Gain(), kLevelsToFinish); }
  bool IsAtFinish() const { return Gain() >= kLevelsToFinish; }
  // True for the first three places. A car that has not moved gets no medal.
  bool HasMedal() const { return Rank >= 1 && Rank <= kPaidPlaces && Gain() > 0; }

  // When the racer was first seen at the finish, in ticks. 0 before that.
  int64_t FinishedDate = 0;
};

struct ByFinish {
  bool operator()(const CarRaceUser& a, const CarRaceUser& b) const;
};

struct CarRaceUsersClass : ContestGroup<CarRaceUser, ByFinish> {
  static void Describe(Description<CarRaceUsersClass>& type);

  // Seconds for a level, as of the start of the race. The first is about what the bots need, the second what the player
  // usually needs.
  int PlayTimeAtStartTime = 0;
  int BaseTime = 0;
};

// The car race against four bots. The first three who win 15 levels get a prize. This component lives as long as the
// process.
class CarRaceController final : public Component {
 public:
  static constexpr int BotCount = 4;
  static constexpr char LastWinClaimDateKey[] = "LastWinClaimDate_CarRace";
  static inline Ref<CarRaceController> instance;

  static void Describe(Description<CarRaceController>& type);
  static bool IsAlreadyOpened();
  // True if the player has claimed a race's prize today. The next race then has faster bots.
  static bool IsWinToday();
  // These four are for the analytics.
  static void StartEvent();
  static void EventComplete();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  // Returns how many levels a bot has won `TotalSpendTime` seconds after the start, if it needs `LevelTime` seconds for
  // each.
  static int GetBotScore(double TotalSpendTime, int LevelTime);

  // Loads the stored race. Returns false if there is none, or if it is damaged or belongs to another player.
  bool LoadData();
  // Loads the stored race, even one from an earlier round. If there is none, starts a new one, but only if
  // `CanCreateNewData` is true.
  void ActivateCarRace(bool CanCreateNewData);
  // Call this when the player answers the invitation to the race. The invitation doesn't come again in this round. If
  // the stored race is finished, or the player has arrived in an earlier round, a new race replaces it, unless there is
  // a prize to claim. Otherwise the player would see old results instead of the race that was promised.
  void AnswerInvitation(bool canCreateRace);
  // Call this after the stored race was replaced, for example by that of another device. Levels that were won here in
  // the meantime don't count in it.
  void OnRaceReplaced();
  void SaveDataKey() const;
  // Deletes the race if it is over or from an earlier round, unless the player has a prize to claim. If a wrong clock
  // has interrupted another race, that one goes on.
  void CheckForClearData();
  void ClearDataKey();
  // Loads the race, updates the levels and places of all racers, and stores them.
  void UpdateCarRaceUsers();

  // Returns the racer's place, counted from 0, or -1 if `userId` is not in the race.
  int GetRank(std::string_view userId) const;
  int GetFinishedUsersCount() const;
  bool IsEventFinished() const { return GetFinishedUsersCount() >= CarRaceUser::kPaidPlaces; }
  // True while the bots drive and the player can still win. A race that begins shortly before the end of a round goes
  // on in the next one.
  bool IsUnderWay() const;
  // True if the race is under way or belongs to the event's running round, or if there is no race.
  bool IsTodaysData() const;
  // True if the player has won a prize that is not claimed yet.
  bool CheckIsClaimedReward();
  // Returns the prize that the player can claim, and marks it as claimed. Empty if there is none. EventReset calls
  // this, and pays the prize.
  std::vector<ItemAmountPair> TakePrize();
  // Returns the prize for a place, counted from 1, or null if there is none for it. Prizes from the content server
  // replace the built-in ones.
  const CarRaceRankData* RewardOf(int place);
  // Pays the player's prize, if there is one to claim. If the device's clock is wrong, tells the player instead.
  void OnClaimClick(Callback<> AfterRewardClaimAction);

  void OnCreated() override;

  std::optional<CarRaceUsersClass> carRaceUsersClass;

 private:
  void GenerateNewData();
  void RestartFormerRivals();
  // Raises the player's start by `levels`, so that these levels don't count in the race. They were won on another
  // device, for example.
  void ExcludeLevels(int levels);
  // Like ExcludeLevels, but for races that a wrong clock has interrupted. The RoundBook keeps them until they go on.
  static void ExcludeLevelsFromInterrupted(int levels);
  static bool IsOfClockAhead(DateTime arrival);
  // Lets racers drive on who have reached the finish only because the clock was ahead.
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
