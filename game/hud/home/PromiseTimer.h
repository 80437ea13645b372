#pragma once

#include <functional>
#include <vector>

#include "engine/time/Promise.h"

// Makes promises that resolve after some time, or when a condition is true. The owner must call Update every frame.
class PromiseTimer {
 public:
  Promise<> WaitFor(float seconds);
  // Resolves when `isOver` returns true. `isOver` is called at every Update, with the seconds that have passed since
  // this call.
  Promise<> WaitUntil(std::function<bool(float)> isOver);
  void Update(float seconds);

 private:
  struct Waiter {
    std::function<bool(float)> isOver;
    Promise<> promise;
    float waited = 0;
  };

  std::vector<Waiter> waiters;
};
