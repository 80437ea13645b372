#pragma once

#include <vector>

#include "engine/time/Random.h"

// Takes one out by chance; the pool must not be empty.
template <class T>
T TakeRandom(std::vector<T>& pool) {
  const auto drawn = pool.begin() + Random::Range(0, int(pool.size()));
  const T value = *drawn;
  pool.erase(drawn);
  return value;
}
