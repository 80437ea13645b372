#pragma once

#include "game/ports/Port.h"

// The achievements, for the buttons that open them.
class AchievementsPort : public Port<AchievementsPort> {
 public:
  virtual bool IsUnlocked() const { return false; }
  virtual bool HasClaimAvailable() const { return false; }
  virtual void OpenList() {}
  // Shows the banner that announces an achievement. For developers: no achievement is stored.
  virtual void ShowTestAnimation() {}
};
