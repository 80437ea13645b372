#pragma once

#include <span>
#include <vector>

#include "tools/leveltool/PlayResult.h"

// Plays all orders, in this many processes side by side. Returns the results in the same order. If a play crashes, only
// its own result is lost.
// The caller must not have a running game.
// A process is replaced after `playsOfAProcess` plays, because its object pools only grow. Only the first play of a
// process can be repeated exactly: in later ones, what earlier plays have left moving also draws random numbers.
std::vector<PlayResult> PlayAll(std::span<const PlayOrder> orders, int processes, int playsOfAProcess = 200);
