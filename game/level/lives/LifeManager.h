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

// The rules of lives. A level costs one life, and a win gives it back. Missing lives grow back, one in each
// `LifeAddPeriod`, also while the game is closed. The wallet (DataStoreManager) stores how many there are.
class LifeManager final : public InjectedBaseManager<LifeManager>, public I_TimeRegister, public LivesPort {
 public:
  static constexpr int MaxLifeValue = kUsualMaxLives;
  static constexpr int kMaxLifeWithSeasonPass = 8;
  static constexpr int kUsualPeriodMinutes = 30;
  static constexpr const char* TimerKey = SavedTimers::LifeRefill;

  static inline int MaxLife = MaxLifeValue;
  static inline Ref<LifeManager> Instance;

  static void Describe(Description<LifeManager>& type);
  // False for the first levels, and for all levels while lives are unlimited.
  static bool CostsLife(int levelNo);

  // Whether the player may start a level. Also true while lives are unlimited.
  bool HasLife() const;
  int GetLife() const;
  // How many lives are missing. Negative if the player has more than the maximum.
  int GetMaxGainAmount() const { return MaxLife - GetLife(); }
  // The seconds until the next life, or 0 if none is missing.
  int GetNextUpdateRemainingTime() const;
  int Lives() const override { return GetLife(); }
  void SpendLifeOnLevel(int level) override;
  // Whether the current level has cost a life. It has not if lives were unlimited when it started, even if they no
  // longer are.
  bool HasLevelTakenLife() const { return hasLevelTakenLife; }
  int MaxLives() const override { return MaxLife; }

  // A reason for GainLife: the level is won, and gives back the life that it has cost.
  static constexpr int kWonReason = 100001;
  // These two return how many lives the player has now. SpendLife returns -1 if there are too few, and spends nothing
  // on a level that is free (CostsLife).
  int SpendLife(int amount, int reasonId, int levelNo);
  int GainLife(int amount, int reasonId = 0, int reasonItemId = 0, const std::any& extra = {});
  // Adds the lives that have grown since the timer started. Restarts the timer if lives are still missing; if not,
  // `withDelete` deletes it.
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

  // Raised when the number of lives or the maximum changes, or when an unlimited item starts or ends.
  Event<> OnLifeUpdate;
  // How long a life takes to grow, in seconds.
  int LifeAddPeriod = kUsualPeriodMinutes * 60;

 private:
  static constexpr int kLevelReason = 100020;

  void SetUp();
  static void MakeRoomForPass();
  // Reads when the running period began. Returns false if no life is growing.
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
