#pragma once

#include "engine/time/DateTime.h"

// The daily streak as it was before days went by without the player. A clock that was wrong may have made them up.
namespace BrokenStreak {

void Keep(DateTime lastDay);
// Goes on with it when it turns out that the clock was ahead. A reward that was taken meanwhile is today's, unless he
// has been there on an earlier day since.
void MendIfUnbroken();
// At each look, before LastSeen notes it: whether the clock, which was behind, has just been put right, and he was
// there on the days that it has leapt over.
bool WasClockBehind();

}  // namespace BrokenStreak
