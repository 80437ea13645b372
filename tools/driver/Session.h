#pragma once

#include "tools/driver/Game.h"

// Answers the commands that come from a file descriptor, one a line, on standard output. The game runs in a child
// process, so that `restart` and `kill` begin it anew; the device's clock and network carry over.
// True when every answer was "ok".
bool DriveGame(const Game::Options& options, int input);

// Lets the monkey play, after the commands of `prelude` (-1 for none). He stops at his first finding: a crash, a fault,
// an error line or a dead end. Then all that he did stands in `replay`, for DriveGame with the same options.
// True when he has found nothing.
bool RunMonkey(const Game::Options& options, int actions, int prelude, const std::filesystem::path& replay);
