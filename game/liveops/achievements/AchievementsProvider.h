#pragma once

#include "game/ports/AchievementsPort.h"

// What the floors below see of the main scene's achievements.
class AchievementsProvider final : public Tracked, public AchievementsPort {
 public:
  AchievementsProvider() { Provide(this); }

  bool IsUnlocked() const override;
  bool HasClaimAvailable() const override;
  void OpenList() override;
  void ShowTestAnimation() override;
};
