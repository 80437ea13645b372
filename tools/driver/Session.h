#pragma once

#include "tools/driver/Game.h"

// Answers the commands that come from a file descriptor, one a line, on standard output. The game runs in a child
// process, so that `restart` and `kill` begin it anew; the device's clock and network carry over.
// True when every answer was "ok".
bool DriveGame(const Game::Options& options, int input);
