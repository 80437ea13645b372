#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

// The rewards for coming back and for playing on: gifts, daily tasks, achievements.
class DailyRewardsPort : public Port<DailyRewardsPort> {
 public:
  virtual bool CanClaimSpinWheel() { return false; }
  // And its calendar has not opened by itself yet.
  virtual bool CanClaimDailyReward() { return false; }
  virtual bool IsDailyRewardWaiting() const { return false; }

  virtual bool IsWelcomeBackTimerExpired() { return false; }
  // Calls back when its popup is hidden, and not at all when the reward is no longer due.
  virtual void ShowWelcomeReward(Callback<> /*hidden*/) {}
  // The welcome-back manager's own check of whether its panel should appear.
  virtual void CheckWelcomeBack() {}

  // The minutes of play at which the next play-time reward comes; 0 when none is left.
  virtual int NextPlayTimeTarget() const { return 0; }
  virtual int MinutesToNextPlayTimeReward() const { return 0; }
};
