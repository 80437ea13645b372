#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/objects/Strings.h"

// Threads of their own for what costs a processor most: greeting clients over TLS. Addresses take turns, so whoever
// sends thousands of greetings makes only his own wait. Of one address those that have begun are finished first, and
// then who came last, as a crowd of those who never go on must not keep their neighbours out; none waits longer than a
// second.
class Greeters {
 public:
  // Called on one of the threads; without a turn when it has waited too long.
  using Step = std::function<void(bool hasTurn)>;

  Greeters();

  void Add(const std::string& address, bool hasBegun, Step step);

 private:
  using Time = std::chrono::steady_clock;
  struct Waiting {
    Step step;
    Time::time_point since;
  };
  struct Crowd {
    std::deque<Waiting> begun;
    std::deque<Waiting> fresh;
  };

  void Run(const std::stop_token& stop);
  Waiting TakeNext();

  std::mutex mutex;
  std::condition_variable_any wake;
  StringMap<Crowd> crowds;
  // Each address that has some, once.
  std::deque<std::string> turns;
  std::vector<std::jthread> threads;
};
