#pragma once

#include <cstdint>

// For tools that play many games in one process: the shared series of Random begin anew, as with that Setup::seed.
void RestartRandom(uint64_t seed);
