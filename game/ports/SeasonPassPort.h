#pragma once

#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class SeasonPassPort : public Port<SeasonPassPort, PortIs::Awaited> {
 public:
  static inline Event<> OnSeasonPassStateChanged;

  virtual bool IsSeasonPassPurchased() const { return false; }
};
