#pragma once

#include <string>

#include "game/ports/Port.h"

// The downloaded reward tables that lower floors use.
class EventDataPort : public Port<EventDataPort> {
 public:
  // The JSON of a VIPOffer_GoogleSheet; empty while there is none.
  virtual std::string GetVipOfferData() const { return {}; }
};
