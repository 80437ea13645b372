#pragma once

#include "engine/time/Routine.h"

// For code that must wait until nothing moves on the board any more.
namespace BoardRest {

inline constexpr float kPollSeconds = 0.25f;

// True while an animation key is held. Also true while a square that was unlocked still waits to be checked for falls
// and matches.
bool IsBusy();
// Ends when the board isn't busy. Checks at once, then every `kPollSeconds`.
Routine Wait();

}  // namespace BoardRest
