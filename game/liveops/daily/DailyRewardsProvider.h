#pragma once

#include "engine/objects/Component.h"
#include "game/ports/DailyRewardsPort.h"

// Tells the floors below of the calendar, the welcome and the play-time rewards.
class DailyRewardsProvider final : public Component, public DailyRewardsPort {
 public:
  int NextPlayTimeTarget() const override;
  int MinutesToNextPlayTimeReward() const override;

  void OnCreated() override;
};
