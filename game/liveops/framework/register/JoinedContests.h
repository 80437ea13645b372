#pragma once

struct ClockLeap;

// The contests that the player has joined. Each has a group of rivals that stores when it was made.
namespace JoinedContests {

// Call this when the clock is corrected. Moves the contests that were joined by the wrong clock to the running round,
// with all points. If the player was in that round before, it goes on instead.
void Follow(const ClockLeap& leap);
// Does the same for contests that are still in the future, because an earlier start of the game had a clock that was
// ahead.
void FixFutureStarts();

}  // namespace JoinedContests
