/*
 * Runs queued steps on a few threads, which share one queue under a mutex and release it while a
 * step runs.
 */
#include "tools/host/Greeters.h"

#include <algorithm>

namespace {

constexpr std::chrono::seconds kLongestWait{1};

}  // namespace

// The other processors go on with the players who are in.
Greeters::Greeters() {
  // 16 processors give 4 threads; fewer than 4, or an unknown number, which is reported as 0, give
  // one.
  const unsigned count = std::max(std::thread::hardware_concurrency() / 4, 1u);
  for (unsigned i = 0; i < count; ++i) threads.emplace_back([this](const std::stop_token& stop) { Run(stop); });
}

void Greeters::Add(const std::vector<std::string>& place, bool hasBegun, Step step) {
  {
    const std::scoped_lock lock(mutex);
    turns.Add(place, {std::move(step), hasBegun, Time::now()});
  }
  wake.notify_one();
}

void Greeters::Run(const std::stop_token& stop) {
  std::unique_lock lock(mutex);
  // The wait also returns true on a stop if steps are still queued, hence the second check.
  while (wake.wait(lock, stop, [this] { return !turns.IsEmpty(); }) && !stop.stop_requested()) {
    const Waiting next = turns.Take();
    lock.unlock();
    next.step(Time::now() - next.since < kLongestWait);
    lock.lock();
  }
}
