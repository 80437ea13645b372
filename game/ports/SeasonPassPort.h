#pragma once

#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class SeasonPassPort : public Port<SeasonPassPort> {
 public:
  static inline Event<> OnSeasonPassStateChanged;

  // True if the player has bought any of the passes that are running now.
  virtual bool IsSeasonPassPurchased() const { return false; }
  // True if the player can buy the season pass now.
  virtual bool CanPurchaseSeasonPass() const { return false; }
};
