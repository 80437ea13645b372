#pragma once

#include "engine/time/Routine.h"

// The more a player has left, the longer his board fires it off; so that takes up speed as it goes on.
class EndingPace final : public Tracked {
 public:
  ~EndingPace() override { End(); }

  void Begin();
  void End();

 private:
  Routine Quicken();

  Running running;
  float pace = 1;
};
