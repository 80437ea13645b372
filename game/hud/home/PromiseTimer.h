#pragma once

#include <functional>
#include <vector>

#include "engine/time/Promise.h"

// Promises that resolve as its owner lets time pass.
class PromiseTimer {
 public:
  Promise<> WaitFor(float seconds);
  // The test is given the seconds that it has waited.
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
