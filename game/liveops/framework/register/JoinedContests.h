#pragma once

struct ClockLeap;

// The contests that he has joined, each in a group of its own that knows when it was made.
namespace JoinedContests {

// Whoever has joined by a clock that was wrong is in the running round, with all that he has won. If he was in that
// before, it goes on.
void Follow(const ClockLeap& leap);
// The same for one that an earlier start has joined by a clock that was ahead.
void BringNear();

}  // namespace JoinedContests
