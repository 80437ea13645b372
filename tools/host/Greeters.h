#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "tools/host/FairTurns.h"

// Threads of their own for what costs a processor most: greeting clients over TLS. They come in fair turns. Of one
// household those that have begun are finished first, and then who came last, as a crowd of those who never go on must
// not keep their neighbours out; none waits longer than a second.
class Greeters {
 public:
  // Called on one of the threads; without a turn when it has waited too long.
  using Step = std::function<void(bool hasTurn)>;

  Greeters();

  void Add(const std::vector<std::string>& place, bool hasBegun, Step step);

 private:
  using Time = std::chrono::steady_clock;
  struct Waiting {
    Step step;
    bool hasBegun;
    Time::time_point since;
  };
  // As a std::queue.
  class Line {
   public:
    void push(Waiting one) { one.hasBegun ? begun.push_back(std::move(one)) : fresh.push_front(std::move(one)); }
    bool empty() const { return begun.empty() && fresh.empty(); }
    Waiting& front() { return Next().front(); }
    void pop() { Next().pop_front(); }

   private:
    std::list<Waiting>& Next() { return begun.empty() ? fresh : begun; }

    std::list<Waiting> begun;
    // Who came last stands first.
    std::list<Waiting> fresh;
  };

  void Run(const std::stop_token& stop);

  std::mutex mutex;
  std::condition_variable_any wake;
  FairTurns<Waiting, Line> turns;
  std::vector<std::jthread> threads;
};
