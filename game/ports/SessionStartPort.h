#pragma once

#include "game/ports/Port.h"

// What opens by itself at home. Each of these adds to PopUpAutoOpenManager what is due now, in its order.
class SessionStartPort : public Port<SessionStartPort> {
 public:
  // By the reminder that has brought the player here.
  virtual void AddFromReminder() {}
  virtual void AddEvents() {}
  virtual void AddRewards() {}
};
