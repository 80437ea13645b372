#pragma once

#include "game/ports/Port.h"

// The play-time rewards: gifts for players who have played for a certain time since the game's process started.
// GameTimeRecord::TimeSinceStart measures this time.
class DailyRewardsPort : public Port<DailyRewardsPort> {
 public:
  // Returns the play time, in minutes, at which the player gets the next reward. 0 if there is none left, or if these
  // rewards are still locked.
  virtual int NextPlayTimeTarget() const { return 0; }
  // Returns how many minutes the player must still play for the next reward. 0 or less if there is none.
  virtual int MinutesToNextPlayTimeReward() const { return 0; }
};
