#pragma once

#include "engine/time/Clock.h"

// Recognises the second tap of a double tap. Call Begin when you react to a press, and ignore further presses while
// IsOn returns true.
class DoubleTap {
 public:
  // Long enough for players who tap slowly.
  static constexpr float kSeconds = 0.5f;

  explicit DoubleTap(float seconds = kSeconds) : seconds(seconds) {}

  void Begin() { endsAt = Clock::Unscaled() + seconds; }
  bool IsOn() const { return Clock::Unscaled() < endsAt; }

 private:
  float seconds;
  double endsAt = 0;
};
