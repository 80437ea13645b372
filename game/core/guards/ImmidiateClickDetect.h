#pragma once

#include "engine/time/Clock.h"

// One debounce for all buttons that use it.
namespace ImmidiateClickDetect {

// The game time before which clicks are ignored.
inline double PreviouseTime = 0;
inline float NextClickGap = 0.5f;

// True when the caller should ignore this click; else the next `ClickGap` seconds are closed.
inline bool IsImmidiateClick(float ClickGap = 0.5f) {
  NextClickGap = ClickGap;
  if (PreviouseTime > Clock::Now()) return true;
  PreviouseTime = Clock::Now() + ClickGap;
  return false;
}

}  // namespace ImmidiateClickDetect
