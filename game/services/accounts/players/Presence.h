#pragma once

#include "engine/time/Routine.h"

struct LBUserDetail;

// Tells who is online. Only the players' records decide that, so everybody sees the same.
namespace Presence {

// True if the player's record was updated in the last minutes.
bool IsOnline(const LBUserDetail& player);
// Runs as long as the game. Updates the signed-in player's record every few minutes, so that others see the player
// online.
Routine ReportOnline();

}  // namespace Presence
