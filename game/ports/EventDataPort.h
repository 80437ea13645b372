#pragma once

#include <string>

#include "game/ports/Port.h"

// Tables of prizes that the content server can change, for the folders below `liveops`.
class EventDataPort : public Port<EventDataPort> {
 public:
  // Returns the VIP offers, as the JSON of a VIPOffer_GoogleSheet. Empty if there are none.
  virtual std::string GetVipOfferData() const { return {}; }
};
