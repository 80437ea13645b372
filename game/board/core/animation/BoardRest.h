#pragma once

#include "engine/time/Routine.h"

// Waiting for the board to come to rest.
namespace BoardRest {

inline constexpr float kPollSeconds = 0.25f;

// Whether any animation key is held.
bool IsBusy();
// Asks at once, then at every poll.
Routine Wait();

}  // namespace BoardRest
