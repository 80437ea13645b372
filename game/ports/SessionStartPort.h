#pragma once

#include "game/ports/Port.h"

// The popups that open by themselves on the main screen. These functions add those that are due to
// PopUpAutoOpenManager, which opens them one after the other.
class SessionStartPort : public Port<SessionStartPort> {
 public:
  // If the player has come by pressing a reminder, adds what it has promised, for example a free spin.
  virtual void AddFromReminder() {}
  virtual void AddEvents() {}
  virtual void AddRewards() {}
};
