#pragma once

#include "game/ports/Port.h"

// Cheats and panels.
class DevToolsPort : public Port<DevToolsPort> {
 public:
  // Never in ordinary play.
  virtual bool CanCheat() const { return false; }
};
