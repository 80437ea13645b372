#include "tools/host/Greeters.h"

#include <algorithm>

namespace {

constexpr std::chrono::seconds kLongestWait{1};

}  // namespace

// The other processors go on with the players who are in.
Greeters::Greeters() {
  const unsigned count = std::max(std::thread::hardware_concurrency() / 4, 1u);
  for (unsigned i = 0; i < count; ++i) threads.emplace_back([this](const std::stop_token& stop) { Run(stop); });
}

void Greeters::Add(const std::string& address, bool hasBegun, Step step) {
  {
    const std::scoped_lock lock(mutex);
    Crowd& crowd = crowds[address];
    if (crowd.begun.empty() && crowd.fresh.empty()) turns.push_back(address);
    (hasBegun ? crowd.begun : crowd.fresh).push_back({std::move(step), Time::now()});
  }
  wake.notify_one();
}

Greeters::Waiting Greeters::TakeNext() {
  const std::string address = std::move(turns.front());
  turns.pop_front();
  Crowd& crowd = crowds[address];
  std::deque<Waiting>& line = crowd.begun.empty() ? crowd.fresh : crowd.begun;
  const bool isBegun = &line == &crowd.begun;
  Waiting next = std::move(isBegun ? line.front() : line.back());
  isBegun ? line.pop_front() : line.pop_back();
  if (crowd.begun.empty() && crowd.fresh.empty()) {
    crowds.erase(address);
  } else {
    turns.push_back(address);
  }
  return next;
}

void Greeters::Run(const std::stop_token& stop) {
  std::unique_lock lock(mutex);
  while (wake.wait(lock, stop, [this] { return !turns.empty(); }) && !stop.stop_requested()) {
    const Waiting next = TakeNext();
    lock.unlock();
    next.step(Time::now() - next.since < kLongestWait);
    lock.lock();
  }
}
