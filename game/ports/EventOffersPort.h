#pragma once

#include <string_view>

#include "game/ports/Port.h"

// What the shop's offers ask about the live events.
class EventOffersPort : public Port<EventOffersPort> {
 public:
  // True if the player can open the event with this popup now. Example: "BoosterHarvestPopUp".
  virtual bool CanOpenEvent(std::string_view /*popup*/) const { return false; }
  virtual bool IsSeasonPassRunning() const { return false; }
  virtual void OpenSeasonPass() {}
};
