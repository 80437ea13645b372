#pragma once

#include "engine/time/Promise.h"
#include "game/meta/mansion/selector/FillingArrow.h"

class ItemHoldArrowController final : public FillingArrow {
 public:
  // Fills the arrow. The promise is resolved when the arrow is full, and rejected if the arrow is destroyed before.
  Promise<> StartAnimation();
};
