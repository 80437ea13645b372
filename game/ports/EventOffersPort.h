#pragma once

#include <string_view>

#include "game/ports/Port.h"

// What the shop's offers need to know of the live events.
class EventOffersPort : public Port<EventOffersPort> {
 public:
  // Whether the event with this popup can be opened now.
  virtual bool CanOpenEvent(std::string_view /*popup*/) const { return false; }
  virtual bool IsSeasonPassRunning() const { return false; }
  virtual void OpenSeasonPass() {}
};
