#pragma once

#include "engine/time/Ease.h"

// How a power-up pushes or pulls the containers around it.
struct DropCandyItemContainerShakeParam {
  float timeDelay = 10;
  // The exponent by which the push fades with distance, and its divisor.
  float diffParameter1 = 2.25f;
  float diffParameter2 = 2;
  // The way out, and back.
  float easeTime1 = 0.2f;
  Ease easeType1 = Ease::OutBack;
  float easeTime2 = 0.15f;
  Ease easeType2 = Ease::InSine;
};
