#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Enum.h"
#include "game/ports/Port.h"

// The events whose screen may open by itself in the main scene.
enum class StartEvent { CarRace, BlastFever, SpringSeason };

struct EventStartCheck {
  // Its start check is in the scene, and active.
  bool isActive = false;
  bool needsNetwork = false;
  bool isReadyToStart = false;
  bool isRewardReady = false;
};

enum class UserPanelButtonKind {
  Cards,
  FreeCoin,
  DailyReward,
  Inbox,
  MiniGame,
  BoosterBagpack,
  DailyQuest,
  SettingButton
};
ENUM_NAMES(UserPanelButtonKind, Cards, FreeCoin, DailyReward, Inbox, MiniGame, BoosterBagpack, DailyQuest,
           SettingButton);

// Events, passes and daily rewards.
class LiveEventsPort : public Port<LiveEventsPort> {
 public:
  virtual bool CanClaimSpinWheel() { return false; }
  virtual bool CanClaimDailyReward() { return false; }
  virtual EventStartCheck GetStartCheck(StartEvent /*event*/) { return {}; }
  // Opens the event's screen, or says in a toast why not.
  virtual void PressUnlockButton(StartEvent /*event*/) {}

  virtual bool IsWelcomeBackTimerExpired() { return false; }
  // Calls back when its popup is hidden, and not at all when the reward is no longer due.
  virtual void ShowWelcomeReward(Callback<> /*hidden*/) {}
  // The welcome-back manager's own check of whether its panel should appear.
  virtual void CheckWelcomeBack() {}

  virtual bool IsSeasonPassPurchased() const { return false; }
  virtual bool AreDailyTasksAvailable() const { return false; }
  virtual bool AreAchievementsUnlocked() const { return false; }
  virtual bool IsAchievementRewardReady() const { return false; }
  // The minutes of play at which the next play-time reward comes; 0 when none is left.
  virtual int NextPlayTimeTarget() const { return 0; }
  // The unread notices behind a button of the user panel.
  virtual int NotificationCount(UserPanelButtonKind /*button*/) const { return 0; }
  virtual void NotificationRead(UserPanelButtonKind /*button*/) {}
};
