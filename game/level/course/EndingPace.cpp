#include "game/level/course/EndingPace.h"

#include "engine/time/Clock.h"

namespace {

constexpr double kSecondsAtEachPace = 6;
constexpr float kPaces[] = {1.5f, 2};

}  // namespace

void EndingPace::Begin() { running = RunFor(this, Quicken()); }

void EndingPace::End() {
  running.Stop();
  // Whoever else has changed the time scale meanwhile keeps it.
  if (pace != 1 && Clock::Scale() == pace) Clock::SetScale(1);
  pace = 1;
}

Routine EndingPace::Quicken() {
  for (const float next : kPaces) {
    co_await RealSeconds(kSecondsAtEachPace);
    // A window holds the board.
    co_await While([] { return Clock::Scale() == 0; });
    if (Clock::Scale() >= next) continue;
    Clock::SetScale(next);
    pace = next;
  }
}
