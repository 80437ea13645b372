#pragma once

#include <cstdint>

#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

// `co_await WaitForFrame(3)`. The frames count from its making, not from the wait.
class WaitForFrame {
 public:
  explicit WaitForFrame(int frames) : waitFrame(Clock::Frame() + frames) {}

  bool keepWaiting() const { return waitFrame > Clock::Frame(); }
  Wait operator co_await() const { return Frames(int(waitFrame - Clock::Frame())); }

 private:
  int64_t waitFrame;
};
