#pragma once

#include "engine/objects/Component.h"
#include "game/ports/DailyRewardsPort.h"

// Tells lower layers when the player gets the next play-time reward.
class DailyRewardsProvider final : public Component, public DailyRewardsPort {
 public:
  int NextPlayTimeTarget() const override;
  int MinutesToNextPlayTimeReward() const override;

  void OnCreated() override;
};
