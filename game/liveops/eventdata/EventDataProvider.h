/*
 * Offers itself as the game's EventDataPort as soon as it is constructed.
 */
#pragma once

#include "game/ports/EventDataPort.h"

class EventDataProvider final : public Tracked, public EventDataPort {
 public:
  EventDataProvider() { Provide(this); }

  std::string GetVipOfferData() const override;
};
