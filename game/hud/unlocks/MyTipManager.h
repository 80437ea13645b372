#pragma once

#include "game/core/services/InjectedBaseService.h"
#include "game/core/time/I_TimeRegister.h"

class DataManager;
class GameConfigManager;
class MyMatch3LevelResultTracker;
class MyMockScoreManager;
class MyTimeManager;
class Signals;
class TutorialManager;

struct TipLevelActivationSignal {
  bool Activated = false;
};

// Tip levels: a series of their own, of which the player may play one in each period. The window in which he may and
// the cooldown start together; playing ends the window.
class MyTipManager final : public InjectedBaseService<MyTipManager>, public I_TimeRegister {
 public:
  enum class TipStateEnum { NotAvailable, WaitingPlay, WaitingActivation, Tutorial, Active, Cooldown };

  static void Describe(Description<MyTipManager>& type);

  int GetTipLevel() const;
  void SetTipLevel(int level);
  // Above the maximum it wraps.
  int ClampLevel(int level) const;
  void IncreaseTipLevel() { SetTipLevel(GetTipLevel() + 1); }

  // The end of the cooldown is noticed only here.
  void CheckState();
  TipStateEnum GetState() const { return State; }
  void TipLevelActivated();
  void TipLevelStarted();
  // In seconds; 0 when it does not run.
  float GetRemainingTime() const;
  float GetCooldownTime() const;
  // For developers.
  void DeleteTimeKeys();
  // Tip levels remind of nothing.
  void SetNotification() {}
  void EndNotification() {}

  bool CanInitialize() override;
  Routine InitializeManager() override;
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

  // The level about to be played is a tip level.
  bool IsCurrentLevelTip = false;
  TipStateEnum State = TipStateEnum::NotAvailable;

 private:
  bool HasTimer(std::string_view key) const;
  void DeleteTimer(std::string_view key);
  float SecondsLeft(std::string_view key) const;

  Ref<MyTimeManager> _timeManager;
  Ref<MyMockScoreManager> _mockScoreManager;
  Ref<GameConfigManager> _configurationManager;
  Ref<MyMatch3LevelResultTracker> _match3ResultTracker;
  Ref<TutorialManager> _tutorialManager;
  Ref<DataManager> _dataManager;
  Ref<Signals> _signalBus;
  int _maxTipLevel = 0;
};
