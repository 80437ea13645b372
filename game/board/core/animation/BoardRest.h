#pragma once

#include "engine/time/Routine.h"

// Waiting for the board to come to rest.
namespace BoardRest {

inline constexpr float kPollSeconds = 0.25f;

// Whether any animation key is held, or a square that was locked has yet to be looked at.
bool IsBusy();
// Asks at once, then at every poll.
Routine Wait();

}  // namespace BoardRest
