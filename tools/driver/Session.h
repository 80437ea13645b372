#pragma once

#include "tools/driver/Game.h"

// Reads commands from a file descriptor, one a line, and prints the answers. The game runs in a child process, so that
// `restart` and `kill` can start it again. The device's clock and network stay as they were. Returns true if every
// answer was "ok".
bool DriveGame(const Game::Options& options, int input);

// Reads commands from the file descriptor `prelude` (-1 for none), and then lets the monkey play. Stops at the first
// problem: a crash, a fault, an error in the log, or a dead end. In this case the file `replay` holds all commands;
// pass it to DriveGame with the same options to repeat them. Returns true if there was no problem.
bool RunMonkey(const Game::Options& options, int actions, int prelude, const std::filesystem::path& replay);
