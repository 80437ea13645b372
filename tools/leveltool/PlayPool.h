#pragma once

#include <span>
#include <vector>

#include "tools/leveltool/PlayResult.h"

// Plays them in so many processes side by side, and gives the results in the same order. A crash costs one play.
// The caller must not have a running game of its own.
// Pools only grow, so a process makes way for a fresh one in time. What earlier plays left moving draws random numbers
// too: only the first play of a process is the same again.
std::vector<PlayResult> PlayAll(std::span<const PlayOrder> orders, int processes, int playsOfAProcess = 200);
