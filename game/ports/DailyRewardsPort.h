#pragma once

#include "game/ports/Port.h"

// The play-time rewards: gifts that the player gets after a certain time in the game.
class DailyRewardsPort : public Port<DailyRewardsPort> {
 public:
  // Returns the play time, in minutes, at which the player gets the next reward. 0 if there is none left, or if these
  // rewards are still locked.
  virtual int NextPlayTimeTarget() const { return 0; }
  // 0 or less if there is no next reward.
  virtual int MinutesToNextPlayTimeReward() const { return 0; }
};
