#pragma once

#include <any>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/store/SavedTimers.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/ports/LivesPort.h"

class GameConfigManager;
class MyTimeManager;

// The rules of lives: a level costs one, a win gives it back, and one grows in every period of the server clock, also
// while the game is closed. The wallet holds the count.
class LifeManager final : public InjectedBaseManager<LifeManager>, public I_TimeRegister, public LivesPort {
 public:
  static constexpr int MaxLifeValue = kUsualMaxLives;
  static constexpr int kMaxLifeWithSeasonPass = 8;
  static constexpr int kUsualPeriodMinutes = 30;
  static constexpr const char* TimerKey = SavedTimers::LifeRefill;

  static inline int MaxLife = MaxLifeValue;
  static inline Ref<LifeManager> Instance;

  static void Describe(Description<LifeManager>& type);
  // The first levels are free, and so is every level while lives are unlimited.
  static bool CostsLife(int levelNo);

  // Whether the player may play; also true while lives are unlimited.
  bool HasLife() const;
  int GetLife() const;
  // Negative while more are stored than the maximum.
  int GetMaxGainAmount() const { return MaxLife - GetLife(); }
  // In seconds; 0 when none is missing.
  int GetNextUpdateRemainingTime() const;
  int Lives() const override { return GetLife(); }
  void SpendLifeOnLevel(int level) override;
  // Whether the level that was begun last has taken a life. Free lives may have run out since.
  bool HasLevelTakenLife() const { return hasLevelTakenLife; }
  int MaxLives() const override { return MaxLife; }

  // The reason of who gets back the life that a won level has cost him.
  static constexpr int kWonReason = 100001;
  // SpendLife and GainLife answer the lives that are left; spending more than there are answers -1. The first levels
  // cost nothing.
  int SpendLife(int amount, int reasonId, int levelNo);
  int GainLife(int amount, int reasonId = 0, int reasonItemId = 0, const std::any& extra = {});
  // Catches the lives and the timer up with the clock.
  void SetTimerFromKnownStartTime(bool withDelete);

  void OnCreated() override;
  void OnEnabled() override;
  void OnFocus(bool focused) override;
  void Dispose() override;
  bool IsUseAssetLoader() const override { return false; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void OnRecordsReplaced() override;
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

  // The count has changed, or an unlimited item has begun or ended.
  Event<> OnLifeUpdate;
  // In seconds.
  int LifeAddPeriod = kUsualPeriodMinutes * 60;

 private:
  static constexpr int kLevelReason = 100020;

  void SetUp();
  static void MakeRoomForPass();
  // Of the period that runs, if there is one.
  bool ReadBegin();
  void ResumeTimer();
  void StartPeriod();
  void RearmTimer();
  double SecondsOfPeriods() const;
  Routine InNextFrame(Callback<> action);
  void RaiseLifeUpdate() { OnLifeUpdate.Raise(); }
  void OnUnlimitedFinished();
  void OnSeasonPassChanged();
  void ApplySyncedPass();

  Ref<MyTimeManager> _timeManager;
  Ref<GameConfigManager> _configurationManager;
  DateTime _lastKnownTimerStart;
  bool hasLevelTakenLife = false;
  bool isInitialize = false;
  bool isIntializing = false;
};
