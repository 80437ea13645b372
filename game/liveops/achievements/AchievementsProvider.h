#pragma once

#include "game/ports/AchievementsPort.h"

// Gives lower layers access to the achievements; see AchievementsPort.
class AchievementsProvider final : public Tracked, public AchievementsPort {
 public:
  AchievementsProvider() { Provide(this); }

  bool IsUnlocked() const override;
  bool HasClaimAvailable() const override;
  void OpenList() override;
  void ShowTestAnimation() override;
};
