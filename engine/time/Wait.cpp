/*
 * Keeps callbacks until they are released, or hands them to Routines::CallSoon if their list goes
 * away first.
 */
#include "engine/time/Wait.h"

#include "engine/time/Routines.h"

Waiters& Waiters::operator=(Waiters&& other) noexcept {
  const Waiters replaced(std::move(*this));
  list = std::exchange(other.list, {});
  return *this;
}

Waiters::~Waiters() {
  for (Callback<>& waiter : list) {
    if (waiter) Routines::CallSoon(std::move(waiter));
  }
}

void Waiters::Add(Callback<> waiter) {
  // Empty callbacks are cleared out only when the vector would have to grow.
  if (list.size() == list.capacity()) std::erase_if(list, [](const Callback<>& known) { return !known; });
  list.push_back(std::move(waiter));
}

void Waiters::Release() {
  // The list is emptied first, so a waiter can add to it or destroy it during the loop.
  for (const Callback<>& waiter : std::exchange(list, {})) waiter();
}
