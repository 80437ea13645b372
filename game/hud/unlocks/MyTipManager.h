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

// Tip levels are a separate series of extra levels, of which the player may play one a day. TipLevelActivated starts
// two countdowns of the same length. During the first one ("window") the player may start the level, which ends it. The
// second one ("cooldown") is the wait for the next tip level.
class MyTipManager final : public InjectedBaseService<MyTipManager>, public I_TimeRegister {
 public:
  enum class TipStateEnum { NotAvailable, WaitingPlay, WaitingActivation, Tutorial, Active, Cooldown };

  static void Describe(Description<MyTipManager>& type);

  int GetTipLevel() const;
  void SetTipLevel(int level);
  // Values below 1 become 1. After the last tip level the series starts again: with 30 levels, 31 becomes 1. Multiples
  // of 30 above it become 0.
  int ClampLevel(int level) const;
  void IncreaseTipLevel() { SetTipLevel(GetTipLevel() + 1); }

  // Updates the state. Nothing reports the end of the cooldown, so call this to notice it.
  void CheckState();
  TipStateEnum GetState() const { return State; }
  void TipLevelActivated();
  void TipLevelStarted();
  // These two return seconds, or 0 if the countdown isn't running.
  float GetRemainingTime() const;
  float GetCooldownTime() const;
  // For developers: deletes both countdowns, so that the next tip level can be played at once.
  void DeleteTimeKeys();
  // These two do nothing, because the game sends no notifications about tip levels.
  void SetNotification() {}
  void EndNotification() {}

  bool CanInitialize() override;
  Routine InitializeManager() override;
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

  // Whether the level that is played now, or about to start, is a tip level.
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
