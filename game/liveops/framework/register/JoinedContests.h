#pragma once

struct ClockLeap;

// Corrects the contests that the player has joined while the clock was wrong. Each contest stores when its group of
// rivals was made.
namespace JoinedContests {

// Call this when the clock is corrected. Moves the contests that were joined with the wrong clock to the running round,
// with all points. If the player was in the running round before, that one goes on instead.
void MoveToRunningRound(const ClockLeap& leap);
// Does the same for contests that start in the future. The player has joined them before the game was restarted, while
// the clock was ahead.
void FixFutureStarts();

}  // namespace JoinedContests
