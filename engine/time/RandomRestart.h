#pragma once

#include <cstdint>

// Starts the shared series of Random again, as if the game had begun with this Setup::seed. For tools that play many
// games in one process.
void RestartRandom(uint64_t seed);
