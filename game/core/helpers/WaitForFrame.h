#pragma once

#include <cstdint>

#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

// Waits for this many frames: `co_await WaitForFrame(3)`. They count from the moment when the WaitForFrame was created,
// not from the `co_await`.
class WaitForFrame {
 public:
  explicit WaitForFrame(int frames) : waitFrame(Clock::Frame() + frames) {}

  bool keepWaiting() const { return waitFrame > Clock::Frame(); }
  Wait operator co_await() const { return Frames(int(waitFrame - Clock::Frame())); }

 private:
  int64_t waitFrame;
};
