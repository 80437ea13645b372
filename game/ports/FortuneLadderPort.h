#pragma once

#include "game/ports/Port.h"

// The levels of the fortune event.
class FortuneLadderPort : public Port<FortuneLadderPort, PortIs::Awaited> {
 public:
  // The score that the present level asks for; 0 past the last one.
  virtual int CurrentTarget() const { return 0; }
};
