#pragma once

#include <memory>
#include <optional>

#include "engine/objects/Event.h"
#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/framework/starters/IBasicEvent.h"
#include "game/liveops/lava/FrozenQuestData.h"
#include "game/shell/localisation/BaseTimer.h"

class FrozenQuestEventTimeHandler;

enum class FrozenQuestEventState { NONE, READY_TO_START_EVENT, EVENT_ONGOING, EVENT_RESULT_DECLARED, EVENT_FINISHED };

// The stored record of one cycle. A cycle is the time in which players can join. It holds at most one run, which begins
// when the player joins.
// All times are in ticks of the game's clock, and 0 means "not yet".
struct FrozenQuestPlayerPrefs {
  static void Describe(Description<FrozenQuestPlayerPrefs>& type);

  bool HasJoined() const { return frozenQuestEventMatchStartTime != 0; }
  bool HasResult() const { return eventResultDeclareTime != 0; }
  // True from the cycle's start until its result. Every win in this time counts, even before the player joins.
  bool IsOpen() const { return frozenQuestStartTime != 0 && !HasResult() && !isEventFinished; }
  // True if the player has joined and there is no result yet. A lost level ends the run.
  bool IsUnderWay() const { return HasJoined() && IsOpen(); }
  // True if the player has won but was not paid yet. Paying the win also closes the cycle.
  bool HasUnpaidWin() const { return HasResult() && eventResult && !isEventFinished; }

  int64_t frozenQuestStartTime = 0;
  int64_t frozenQuestEventMatchStartTime = 0;
  int currentLevelStreak = 0;
  int64_t eventResultDeclareTime = 0;
  int randomSeed = 0;
  bool eventResult = false;
  bool isEventFinished = false;
  int64_t eventFinishTime = 0;
  // The player's win streak when they joined. Nothing reads it.
  int currentGameplayStreak = 0;
  // How many runs the player has won earlier on the same day.
  int winsBefore = 0;
};

// The rules of the lava quest, which the code calls "frozen quest": players who win 7 levels in a row share the prize.
class FrozenQuestEvent final : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
 public:
  using FrozenQuestEvents = Event<>;

  static inline Ref<FrozenQuestEvent> Instance;
  static inline std::optional<FrozenQuestPlayerPrefs> frozenQuestPlayerPrefs;
  // True if the streak has grown and the board has not shown the climb yet.
  static inline bool canPlayLevelProgressAnimation = false;
  static inline FrozenQuestEvents onFrozenQuestTimersReset;
  static inline FrozenQuestEvents onFrozenQuestTimerFinished;

  static void Describe(Description<FrozenQuestEvent>& type);
  // Returns an empty record if none is stored.
  static FrozenQuestPlayerPrefs Record() { return frozenQuestPlayerPrefs.value_or(FrozenQuestPlayerPrefs()); }
  static bool CanPlayLevelProgressAnimation(bool canResetValue);
  static bool CanCreateNewMatchmaking() { return frozenQuestPlayerPrefs && !Record().HasJoined(); }
  static bool IsEventResultDeclared() { return Record().HasResult(); }

  static void RereadRecord();

  void InitializeBasicEvent() override;
  EventsNames GetMyName() const override { return EventsNames::FrozenQuestEvent; }
  // Pays an unpaid win without its screens, and shows only a toast.
  void CollectEventRewards() override;
  // If a won run is not paid yet, closes the cycle and returns the player's share. EventReset pays it.
  std::vector<ItemAmountPair> TakeShare();
  bool IsEventRunning() const override;
  bool CanCollectProgress() const override { return IsEventRunning(); }
  EventStateData GetEventStateData(int /*addedProgress*/) const override { return {}; }
  void OnPlayerDataParseComplete() override { InitializeBasicEvent(); }

  void UpdateEventState();
  void OnFirstInitialize();
  void OnCheckForNewMatchMakingData();
  void OnLevelWin() { AddWins(1); }
  void AddWins(int wins);
  void OnLevelLose();
  void OnEventFinished();
  // Call this when the player has seen the board. Closes a lost cycle, and begins the next one if it is due.
  void OnCheckForEventFinished();
  void SetABTestingData();

  bool CanPlayEventWinAnimation() const { return IsResultWaiting() && Record().eventResult; }
  bool CanPlayEventLoseAnimation() const { return IsResultWaiting() && !Record().eventResult; }
  bool IsResultWaiting() const { return frozenQuestEventState == FrozenQuestEventState::EVENT_RESULT_DECLARED; }
  int GetTotalPlayersLeft(int streakValue) const;
  // Returns the player's share of the prize.
  ItemAmountPair GetEventReward() const;
  DateTime EventMatchEndDateTime() const;

  // These four are for developers. They do nothing in a player's build.
  void ADdWins();
  void AddEventMinutes(int minutes);
  void Tst_AddTime();
  void ClearData();

  void OnCreated() override;

  DateTime eventStartDateTime;
  DateTime eventEndDateTime;
  FrozenQuestEventState frozenQuestEventState = FrozenQuestEventState::NONE;
  FrozenQuestData frozenQuestData;
  Ref<FrozenQuestEventTimeHandler> frozenQuestEventTimeHandler;
  std::unique_ptr<BaseTimer> eventRuntimeTimer;
  std::unique_ptr<BaseTimer> eventMatchtimeTimer;
  CommonEventReward_GoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  static void SaveData();
  static void DeclareResult(bool isWon);

  void LoadRecord();
  // Corrects times that lie in the future because the clock was ahead. What began in the future begins now, and what
  // only this clock has ended goes on. Returns true if there was such a time.
  bool MendTimes();
  // Returns the state that follows from the record and the present time. If the time is up, first declares a run lost,
  // or closes a cycle that the player has not joined.
  FrozenQuestEventState SettleState();
  void Reevaluate();
  void CountWonLevel();
  void ChangeStreak(int wins);
  void UpdateTimers();
  void StartCountdown(std::unique_ptr<BaseTimer>& timer, DateTime end);
};
