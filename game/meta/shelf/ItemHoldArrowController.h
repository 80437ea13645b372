#pragma once

#include "engine/time/Promise.h"
#include "game/meta/mansion/selector/FillingArrow.h"

class ItemHoldArrowController final : public FillingArrow {
 public:
  // Resolved when the arrow is full; rejected when it is ended before.
  Promise<> StartAnimation();
};
