#pragma once

#include "game/ports/Port.h"

// The limit on ads that pay a star. Its cooldown is announced through GameDelegates::onStarWatchAdTimer and its kin.
class StarAdsPort : public Port<StarAdsPort, PortIs::Awaited> {
 public:
  // Whether such ads are offered at all.
  virtual bool CanShowAdButon() const { return false; }
  // During the cooldown.
  virtual bool IsAdNotAvalible() const { return false; }
};
