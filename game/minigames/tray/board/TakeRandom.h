#pragma once

#include <vector>

#include "engine/time/Random.h"

// Removes a random value from the pool and returns it. The pool must not be empty.
template <class T>
T TakeRandom(std::vector<T>& pool) {
  const auto drawn = pool.begin() + Random::Range(0, int(pool.size()));
  const T value = *drawn;
  pool.erase(drawn);
  return value;
}
