#pragma once

#include "engine/time/Clock.h"

// Tells the second half of a double tap from a press that is meant. Whoever answers a press begins it.
class DoubleTap {
 public:
  // Slow fingers need as long.
  static constexpr float kSeconds = 0.5f;

  explicit DoubleTap(float seconds = kSeconds) : seconds(seconds) {}

  void Begin() { endsAt = Clock::Unscaled() + seconds; }
  bool IsOn() const { return Clock::Unscaled() < endsAt; }

 private:
  float seconds;
  double endsAt = 0;
};
