#pragma once

#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class SeasonPassPort : public Port<SeasonPassPort> {
 public:
  static inline Event<> OnSeasonPassStateChanged;

  // Any of the passes, in the period that runs.
  virtual bool IsSeasonPassPurchased() const { return false; }
  // The pass's purchase popup can be opened here and now.
  virtual bool CanPurchaseSeasonPass() const { return false; }
};
