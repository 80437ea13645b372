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

// One cycle. Times are ticks of the game's clock; 0 is "not yet".
struct FrozenQuestPlayerPrefs {
  static void Describe(Description<FrozenQuestPlayerPrefs>& type);

  bool HasJoined() const { return frozenQuestEventMatchStartTime != 0; }
  bool HasResult() const { return eventResultDeclareTime != 0; }
  // Every win counts, also before he joins.
  bool IsOpen() const { return frozenQuestStartTime != 0 && !HasResult() && !isEventFinished; }
  // The player has joined, and a lost level ends his quest.
  bool IsUnderWay() const { return HasJoined() && IsOpen(); }
  // A won cycle is closed in the step that pays it.
  bool HasUnpaidWin() const { return HasResult() && eventResult && !isEventFinished; }

  int64_t frozenQuestStartTime = 0;
  int64_t frozenQuestEventMatchStartTime = 0;
  int currentLevelStreak = 0;
  int64_t eventResultDeclareTime = 0;
  int randomSeed = 0;
  bool eventResult = false;
  bool isEventFinished = false;
  int64_t eventFinishTime = 0;
  // The win streak at which the player joined, which decides nothing.
  int currentGameplayStreak = 0;
  // The runs that he has won earlier on the same day.
  int winsBefore = 0;
};

// The lava quest's rules: so many wins in a row, and a share of the prize for those who get there.
class FrozenQuestEvent final : public IBasicEvent, public IAPIHandlerPlayerDataDependentEvent {
 public:
  using FrozenQuestEvents = Event<>;

  static inline Ref<FrozenQuestEvent> Instance;
  static inline std::optional<FrozenQuestPlayerPrefs> frozenQuestPlayerPrefs;
  // The streak has grown, and the board has not shown it yet.
  static inline bool canPlayLevelProgressAnimation = false;
  static inline FrozenQuestEvents onFrozenQuestTimersReset;
  static inline FrozenQuestEvents onFrozenQuestTimerFinished;

  static void Describe(Description<FrozenQuestEvent>& type);
  // An empty one while there is none.
  static FrozenQuestPlayerPrefs Record() { return frozenQuestPlayerPrefs.value_or(FrozenQuestPlayerPrefs()); }
  static bool CanPlayLevelProgressAnimation(bool canResetValue);
  static bool CanCreateNewMatchmaking() { return frozenQuestPlayerPrefs && !Record().HasJoined(); }
  static bool IsEventResultDeclared() { return Record().HasResult(); }

  static void RereadRecord();

  void InitializeBasicEvent() override;
  EventsNames GetMyName() const override { return EventsNames::FrozenQuestEvent; }
  // Pays an unpaid win without its screens.
  void CollectEventRewards() override;
  // Of a run that was won and not paid, for the reset that pays it.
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
  // The board has been seen: a lost cycle is closed.
  void OnCheckForEventFinished();
  void SetABTestingData();

  bool CanPlayEventWinAnimation() const { return IsResultWaiting() && Record().eventResult; }
  bool CanPlayEventLoseAnimation() const { return IsResultWaiting() && !Record().eventResult; }
  bool IsResultWaiting() const { return frozenQuestEventState == FrozenQuestEventState::EVENT_RESULT_DECLARED; }
  int GetTotalPlayersLeft(int streakValue) const;
  // The player's share.
  ItemAmountPair GetEventReward() const;
  DateTime EventMatchEndDateTime() const;

  // For developers; they do nothing in a player's build.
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
  // What a clock that was ahead has begun begins now, and what it has ended goes on. True when there was any.
  bool MendTimes();
  // Closes a cycle that has run out: a run that was not won by then is lost.
  FrozenQuestEventState SettleState();
  void Reevaluate();
  void CountWonLevel();
  void ChangeStreak(int wins);
  void UpdateTimers();
  void StartCountdown(std::unique_ptr<BaseTimer>& timer, DateTime end);
};
