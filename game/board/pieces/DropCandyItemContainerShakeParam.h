#pragma once

#include "engine/time/Ease.h"

// How a power-up pushes the containers around it away, or pulls them closer.
struct DropCandyItemContainerShakeParam {
  // How fast the push spreads, in squares a second.
  float timeDelay = 10;
  // These two make the push weaker with the distance: its length is distance / distance ^ `diffParameter1` /
  // `diffParameter2`.
  float diffParameter1 = 2.25f;
  float diffParameter2 = 2;
  // The duration and the ease of the push, then those of the way back.
  float easeTime1 = 0.2f;
  Ease easeType1 = Ease::OutBack;
  float easeTime2 = 0.15f;
  Ease easeType2 = Ease::InSine;
};
