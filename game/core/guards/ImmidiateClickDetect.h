#pragma once

#include "engine/time/Clock.h"

// Ignores clicks that follow each other too fast. All buttons that use it share one timer: a click on one also blocks
// the others.
namespace ImmidiateClickDetect {

// Clicks before this game time are ignored.
inline double PreviouseTime = 0;
inline float NextClickGap = 0.5f;

// Returns true if the caller should ignore this click. If not, all clicks in the next `ClickGap` seconds will be
// ignored.
inline bool IsImmidiateClick(float ClickGap = 0.5f) {
  NextClickGap = ClickGap;
  if (PreviouseTime > Clock::Now()) return true;
  PreviouseTime = Clock::Now() + ClickGap;
  return false;
}

}  // namespace ImmidiateClickDetect
