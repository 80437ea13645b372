#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/common/RivalPace.h"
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

  // Seconds for a level: an average bot's time, and the player's pace that it came from.
  int PlayTimeAtStartTime = 0;
  int BaseTime = 0;
  // How long a day the player has done lately, and how long he has played since the start. 0 while that is not known.
  int SecondsADay = 0;
  int PlayedSeconds = 0;
  // He has closed the invitation, and never looked at this race.
  bool IsDeclined = false;
};

// The car race: the first three of five to win 15 levels are paid. One lives as long as the process.
// Fields: carRace_Scriptable, rivals, rivalsBesideHim, SecondsForOneOfPlay, LeastMinutesADay, MostMinutesADay,
// PercentAfterAWin.
class CarRaceController final : public Component {
 public:
  static constexpr int BotCount = 4;
  static constexpr char LastWinClaimDateKey[] = "LastWinClaimDate_CarRace";
  static inline Ref<CarRaceController> instance;

  static void Describe(Description<CarRaceController>& type);
  static bool IsAlreadyOpened();
  // Who has claimed a place today meets faster bots.
  static bool IsWinToday();
  // For each race, and once the player's place is known.
  static void StartEvent();
  static void EventComplete();
  // Whether such a report is noted for this week.
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();

  // Loads the stored race, and says whether it is whole and this player's.
  bool LoadData();
  // A new race takes the place of one whose days are over, once that has nothing left to pay.
  void ActivateCarRace(bool CanCreateNewData);
  void SetDeclined(bool isDeclined);
  // Its days are over: nobody drives on, and who has not arrived wins nothing.
  bool IsPast() const;
  void SaveDataKey() const;
  // Drops a race that is over, unless a reward waits.
  void CheckForClearData();
  void ClearDataKey();
  // Loads the race, brings every car and place up to date, and stores them.
  void UpdateCarRaceUsers();

  // The levels of a bot who needs LevelTime seconds of play for one.
  int GetBotScore(double TotalSpendTime, int LevelTime) const;
  // How long the player is going to need for it, as he plays lately.
  TimeSpan TimeOfRace() const;
  // Of each day, in a race that begins now.
  int MinutesOfRivals() const;
  // From 0; -1 for a stranger.
  int GetRank(std::string_view userId) const;
  int GetFinishedUsersCount() const;
  bool IsEventFinished() const { return GetFinishedUsersCount() >= CarRaceUser::kPaidPlaces; }
  // The race is that of the running period, or there is none.
  bool IsTodaysData() const;
  // The player has a place to claim.
  bool CheckIsClaimedReward();
  bool HasUnseenOutcome();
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
  int PlayersSecondsADay() const;
  void NotePlay();
  double PlayersPace() const;
  double SecondsOfRivals() const;
  void KeepClosedRace() const;
  bool IsOutcomeKnown() const;
  void UpdateBotScore();
  void UpdateRanks();
  bool HasClaimAvailable(std::string_view userId);
  void Pay(Callback<> afterShow);
  void OnClaimed();
  void SetABTestingData();

  CarRaceRewardData carRace_Scriptable;
  // Who play on by the clock, and who play when the player does.
  RivalSpeed rivals;
  RivalSpeed rivalsBesideHim;
  // By the clock a bot plays one of so many seconds.
  int SecondsForOneOfPlay = 1;
  int LeastMinutesADay = 20;
  int MostMinutesADay = 120;
  // The level time of the next race's bots on a day on which the player has won.
  int PercentAfterAWin = 100;
  bool IsABTestingDataLoaded = false;
};
