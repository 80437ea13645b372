#pragma once

#include <cstdint>

#include "engine/time/Random.h"

// For tools that play many games in one process: the shared series of Random begin anew, as with that Setup::seed.
void RestartRandom(uint64_t seed);

// For what is only tried out: when this goes, the shared series are as if nothing had been drawn meanwhile.
class [[nodiscard]] RandomAside {
 public:
  RandomAside();
  ~RandomAside();
  RandomAside(const RandomAside&) = delete;
  RandomAside& operator=(const RandomAside&) = delete;

 private:
  Random shared;
  Random shuffling;
};
