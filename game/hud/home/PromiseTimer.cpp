/*
 * Keeps conditions with their promises in a list; Update adds the passed time to each and resolves
 * those whose condition holds.
 */
#include "game/hud/home/PromiseTimer.h"

#include <utility>

Promise<> PromiseTimer::WaitFor(float seconds) {
  return WaitUntil([seconds](float waited) { return waited >= seconds; });
}

Promise<> PromiseTimer::WaitUntil(std::function<bool(float)> isOver) {
  waiters.push_back({std::move(isOver), {}});
  return waiters.back().promise;
}

void PromiseTimer::Update(float seconds) {
  // Empties the list first, so a waiter added during this loop isn't lost and gets its first check
  // at the next Update.
  for (Waiter& waiter : std::exchange(waiters, {})) {
    waiter.waited += seconds;
    if (waiter.isOver(waiter.waited)) {
      waiter.promise.Resolve();
    } else {
      waiters.push_back(std::move(waiter));
    }
  }
}
