#pragma once

#include "game/ports/Port.h"

// The rewards for coming back and for playing on: gifts, daily tasks, achievements.
class DailyRewardsPort : public Port<DailyRewardsPort> {
 public:
  // The minutes of play at which the next play-time reward comes; 0 when none is left.
  virtual int NextPlayTimeTarget() const { return 0; }
  virtual int MinutesToNextPlayTimeReward() const { return 0; }
};
