#pragma once

#include <span>
#include <vector>

#include "tools/leveltool/PlayResult.h"

// Plays them in so many processes side by side, and gives the results in the same order. A crash costs one play.
// The caller must not have a running game of its own.
std::vector<PlayResult> PlayAll(std::span<const PlayOrder> orders, int processes);
