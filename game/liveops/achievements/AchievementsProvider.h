#pragma once

#include "game/ports/AchievementsPort.h"

// Lets lower layers use the achievements, through AchievementsPort.
class AchievementsProvider final : public Tracked, public AchievementsPort {
 public:
  AchievementsProvider() { Provide(this); }

  bool IsUnlocked() const override;
  bool HasClaimAvailable() const override;
  void OpenList() override;
  void ShowTestAnimation() override;
};
