#pragma once

#include "engine/time/DateTime.h"

// The daily streak as it was before days went by without the player. A clock that was ahead may have made them up.
namespace BrokenStreak {

void Keep(DateTime lastDay);
// Goes on with it when it turns out that it was never broken. A reward that was taken meanwhile is today's.
void MendIfUnbroken(DateTime today);

}  // namespace BrokenStreak
