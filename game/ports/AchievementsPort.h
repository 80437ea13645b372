#pragma once

#include "game/ports/Port.h"

// The achievements, for the buttons that lead to them.
class AchievementsPort : public Port<AchievementsPort> {
 public:
  virtual bool IsUnlocked() const { return false; }
  virtual bool HasClaimAvailable() const { return false; }
  virtual void OpenList() {}
  // The announcement, without recording it.
  virtual void ShowTestAnimation() {}
};
